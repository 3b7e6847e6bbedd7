#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Receives the reward for staying online.
struct OnlineAwardRecieveRequest {
    static constexpr std::int32_t code = 11947;
    std::int32_t onlineType = 0;  // the `onlineType` of the OnlineAwardViewResponse

    void fields(FieldWriter& out) const { out(onlineType); }
};

}  // namespace RZ
