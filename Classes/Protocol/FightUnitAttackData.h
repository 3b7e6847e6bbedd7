#pragma once

#include "Protocol/FightAttackingData.h"

namespace RZ {

/// One fighter's turn in a round.
struct FightUnitAttackData {
    std::int32_t attacker = 0;
    List8<FightAttackingData> attackDatas;
    bool isHPChange = false;      // whether the turn has changed the attacker's own hit points
    std::int32_t hp = 0;          // only with isHPChange: the change
    std::int32_t totalHP = 0;     // only with isHPChange: the hit points left
    bool isAttackerDead = false;  // only with isHPChange
    List8<std::int32_t> buffIDs;  // buffs that the attacker loses

    void fields(FieldReader& in) {
        in(attacker, attackDatas, isHPChange);
        if (isHPChange) in(hp, totalHP, isAttackerDead);
        in(buffIDs);
    }
};

}  // namespace RZ
