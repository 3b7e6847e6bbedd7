#pragma once

#include "Protocol/FightUnderBuffAttackData.h"
#include "Protocol/PropertyUnit.h"

namespace RZ {

/// The skill with which the target of a hit answers, and what this does to both fighters, see
/// RZFightAfterUnderAttackData.
struct FightAfterUnderAttackData {
    std::int32_t skillOwner = 0;
    std::int32_t skillID = 0;
    List8<PropertyUnit> propChanges;
    List8<FightUnderBuffAttackData> buffDatas;
    bool isStrikeBack = false;
    std::int32_t hpByStrikeBack = 0;       // only when isStrikeBack
    std::int32_t totalHPByStrikeBack = 0;  // only when isStrikeBack
    bool isDeadByStrikeBack = false;       // only when isStrikeBack

    void fields(FieldReader& in) {
        in(skillOwner, skillID, propChanges, buffDatas, isStrikeBack);
        if (isStrikeBack) in(hpByStrikeBack, totalHPByStrikeBack, isDeadByStrikeBack);
    }
};

}  // namespace RZ
