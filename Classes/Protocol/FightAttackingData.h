#pragma once

#include "Protocol/FightUnderAttackData.h"

namespace RZ {

/// One attack, on one or more targets.
struct FightAttackingData {
    std::int32_t attacker = 0;
    std::uint8_t attackMode = 0;
    bool isSkill = false;
    std::int32_t skillID = 0;  // only when isSkill
    List8<FightUnderAttackData> targetDatas;

    void fields(FieldReader& in) {
        in(attacker, attackMode, isSkill);
        if (isSkill) in(skillID);
        in(targetDatas);
    }
};

}  // namespace RZ
