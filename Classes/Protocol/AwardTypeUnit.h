#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The state of one reward: for a login day or for a level.
struct AwardTypeUnit : RZUnitResponse {
    std::int32_t type = 0;    // the reward's row; for the daily rewards also the login day
    std::uint8_t statue = 0;  // 0 not earned yet, 1 can be received, 2 received

    void fields(FieldReader& in) { in(type, statue); }
};

}  // namespace RZ
