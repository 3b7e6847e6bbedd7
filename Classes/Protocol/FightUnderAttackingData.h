#pragma once

#include "Protocol/FightUnderBuffAttackData.h"

namespace RZ {

/// A hit: what it does to the fighter who takes it.
struct FightUnderAttackingData {
    std::int32_t defender = 0;
    bool isAttackSkillEnabled = false;  // false: the attacker's skill had no effect
    bool isHPChange = false;
    std::int32_t hp = 0;       // only when isHPChange
    bool isRestraint = false;  // only when isHPChange
    List8<FightUnderBuffAttackData> buffDatas;
    std::int32_t totalHP = 0;
    bool isDead = false;

    void fields(FieldReader& in) {
        in(defender, isAttackSkillEnabled, isHPChange);
        if (isHPChange) in(hp, isRestraint);
        in(buffDatas, totalHP, isDead);
    }
};

}  // namespace RZ
