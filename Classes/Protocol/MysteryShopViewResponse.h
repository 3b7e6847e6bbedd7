#pragma once

#include "Protocol/MysteryShopUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// What the mystery shop offers now.
struct MysteryShopViewResponse : Registered<MysteryShopViewResponse, RZServerResponse> {
    List32<MysteryShopUnit> mysteryShopUnits;
    std::int32_t remainTime = 0;        // seconds until it refreshes by itself
    std::int32_t freeReflashCount = 0;  // free refreshes left
    bool isShowFreeLimit = false;       // the page says that free refreshes come back each day

    void fields(FieldReader& in) override { in(mysteryShopUnits, remainTime, freeReflashCount, isShowFreeLimit); }
};

}  // namespace RZ
