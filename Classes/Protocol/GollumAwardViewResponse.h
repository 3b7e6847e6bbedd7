#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The lucky draws left.
struct GollumAwardViewResponse : Registered<GollumAwardViewResponse, RZServerResponse> {
    std::int32_t freeTimes = 0;
    std::int32_t goldTimes = 0;
    std::int32_t unionTimes = 0;

    void fields(FieldReader& in) override { in(freeTimes, goldTimes, unionTimes); }
};

}  // namespace RZ
