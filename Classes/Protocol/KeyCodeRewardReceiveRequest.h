#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Receives a reward for inviting players.
struct KeyCodeRewardReceiveRequest {
    static constexpr std::int32_t code = 11903;
    std::int32_t rewardId = 0;  // row of the invitation rewards' table

    void fields(FieldWriter& out) const { out(rewardId); }
};

}  // namespace RZ
