#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// When the mystery shop refreshes by itself.
struct MysteryShopRemainTimeResponse : Registered<MysteryShopRemainTimeResponse, RZServerResponse> {
    std::int32_t remainTime = 0;        // in seconds
    std::int32_t freeReflashCount = 0;  // free refreshes left
    bool isShowFreeLimit = false;       // the page says that free refreshes come back each day

    void fields(FieldReader& in) override { in(remainTime, freeReflashCount, isShowFreeLimit); }
};

}  // namespace RZ
