#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The value of one counter. Comes as the answer to a SynchroGameRoleRequest, or by itself.
struct UpdateNumbericValueResponse : Registered<UpdateNumbericValueResponse, RZServerResponse> {
    // 11 seconds left of the fight against a player on the adventure map, 12 loot time, 13 patrol time,
    // 14 time left of the world boss, 21 the role's main scene type
    std::int16_t tag = 0;
    std::int32_t value = 0;

    void fields(FieldReader& in) override { in(tag, value); }
};

}  // namespace RZ
