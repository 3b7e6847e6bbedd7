#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// How many lucky draws the player has left, for each kind of price.
struct GollumAwardViewResponse : Registered<GollumAwardViewResponse, RZServerResponse> {
    std::int32_t freeTimes = 0;
    std::int32_t goldTimes = 0;
    std::int32_t unionTimes = 0;

    void fields(FieldReader& in) override { in(freeTimes, goldTimes, unionTimes); }
};

}  // namespace RZ
