#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The next reward for staying online.
struct OnlineAwardViewResponse : Registered<OnlineAwardViewResponse, RZServerResponse> {
    std::int32_t onlineType = 0;     // its row in the table of online rewards
    std::int32_t countdownTime = 0;  // seconds until it can be received
    bool isHaveNextLayer = false;    // another reward follows

    void fields(FieldReader& in) override { in(onlineType, countdownTime, isHaveNextLayer); }
};

}  // namespace RZ
