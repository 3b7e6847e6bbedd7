#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The value of one counter. Sent as the answer to a SynchroGameRoleRequest, or when the value changes.
struct UpdateNumbericValueResponse : Registered<UpdateNumbericValueResponse, RZServerResponse> {
    // Which counter `value` belongs to. 12 and 13: seconds until the team is back from looting or from the patrol. 14:
    // seconds until the world boss comes. 11: seconds left for the fight against another player on the adventure map;
    // unused. 21: the screen to open, see `mainSceneType` in LoadGameRoleDataResponse
    std::int16_t tag = 0;
    std::int32_t value = 0;

    void fields(FieldReader& in) override { in(tag, value); }
};

}  // namespace RZ
