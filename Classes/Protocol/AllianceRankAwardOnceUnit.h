#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A reward of the arena that is given once per season.
struct AllianceRankAwardOnceUnit : RZUnitResponse {
    std::int32_t awardId = 0;  // its row in the table of these rewards
    std::int32_t status = 0;   // whether it was received

    void fields(FieldReader& in) { in(awardId, status); }
};

}  // namespace RZ
