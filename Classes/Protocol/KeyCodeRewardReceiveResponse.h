#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the reward for inviting players was given.
struct KeyCodeRewardReceiveResponse : Registered<KeyCodeRewardReceiveResponse, ResultResponse> {
    std::int32_t inviteNum = 0;  // how many players one must invite for this reward

    void fields(FieldReader& in) override {
        in(inviteNum);
        ResultResponse::fields(in);
    }
};

}  // namespace RZ
