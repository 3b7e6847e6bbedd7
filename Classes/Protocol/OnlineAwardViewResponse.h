#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The next reward for staying online.
struct OnlineAwardViewResponse : Registered<OnlineAwardViewResponse, RZServerResponse> {
    std::int32_t onlineType = 0;     // row of the table of online rewards
    std::int32_t countdownTime = 0;  // seconds until the player can receive the reward
    bool isHaveNextLayer = false;    // whether there is another reward after this one

    void fields(FieldReader& in) override { in(onlineType, countdownTime, isHaveNextLayer); }
};

}  // namespace RZ
