#pragma once

#include "Protocol/FightAttackingData.h"

namespace RZ {

/// A fighter's turn.
struct FightUnitAttackData {
    std::int32_t attacker = 0;
    List8<FightAttackingData> attackDatas;
    bool isHPChange = false;      // the turn cost or gave the attacker hit points
    std::int32_t hp = 0;          // only with isHPChange: how many
    std::int32_t totalHP = 0;     // only with isHPChange: how many are left
    bool isAttackerDead = false;  // only with isHPChange
    List8<std::int32_t> buffIDs;  // buffs that the attacker loses

    void fields(FieldReader& in) {
        in(attacker, attackDatas, isHPChange);
        if (isHPChange) in(hp, totalHP, isAttackerDead);
        in(buffIDs);
    }
};

}  // namespace RZ
