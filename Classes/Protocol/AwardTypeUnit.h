#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A reward that is given once per day, step or level, and whether it was.
struct AwardTypeUnit : RZUnitResponse {
    std::int32_t type = 0;    // the reward's row; for the daily rewards also the login day
    std::uint8_t statue = 0;  // 1 can be received, 2 was received

    void fields(FieldReader& in) { in(type, statue); }
};

}  // namespace RZ
