#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Whether the player can receive one reward: for a login day, or for reaching a level.
struct AwardTypeUnit : RZUnitResponse {
    std::int32_t type = 0;    // row of the reward's table; for the daily login rewards, this is also the login day
    std::uint8_t statue = 0;  // 0: not earned yet, 1: can be received, 2: received

    void fields(FieldReader& in) { in(type, statue); }
};

}  // namespace RZ
