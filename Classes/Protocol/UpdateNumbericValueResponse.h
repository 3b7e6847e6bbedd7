#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The value of one counter. Sent as the answer to a SynchroGameRoleRequest, or when the value changes.
struct UpdateNumbericValueResponse : Registered<UpdateNumbericValueResponse, RZServerResponse> {
    // Which counter. Seconds left: 11: the fight against another player on the adventure map, 12: looting, 13: patrol,
    // 14: the world boss. 21: the screen to open, see `mainSceneType` in LoadGameRoleDataResponse
    std::int16_t tag = 0;
    std::int32_t value = 0;

    void fields(FieldReader& in) override { in(tag, value); }
};

}  // namespace RZ
