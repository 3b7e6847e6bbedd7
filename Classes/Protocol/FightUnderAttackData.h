#pragma once

#include "Protocol/FightAfterUnderAttackData.h"
#include "Protocol/FightBeforeUnderAttackData.h"
#include "Protocol/FightUnderAttackingData.h"

namespace RZ {

/// The effect of an attack on one target, with the skills that are used before and after the hit.
struct FightUnderAttackData {
    std::int32_t targetID = 0;
    bool isBefore = false;
    FightBeforeUnderAttackData beforeData;  // only when isBefore
    FightUnderAttackingData underAttackingData;
    bool isAfter = false;
    FightAfterUnderAttackData afterData;  // only when isAfter

    void fields(FieldReader& in) {
        in(targetID, isBefore);
        if (isBefore) in(beforeData);
        in(underAttackingData, isAfter);
        if (isAfter) in(afterData);
    }
};

}  // namespace RZ
