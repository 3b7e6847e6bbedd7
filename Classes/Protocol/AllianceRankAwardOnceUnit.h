#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A reward of the arena that is given once per season.
struct AllianceRankAwardOnceUnit : RZUnitResponse {
    std::int32_t awardId = 0;  // row of the table ArenaAwardsOnce
    std::int32_t status = 0;   // 0: not earned yet, 1: can be received, 2: received

    void fields(FieldReader& in) { in(awardId, status); }
};

}  // namespace RZ
