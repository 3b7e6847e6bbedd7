#pragma once

#include "Protocol/MysteryShopUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The current offers of the mystery shop.
struct MysteryShopViewResponse : Registered<MysteryShopViewResponse, RZServerResponse> {
    List32<MysteryShopUnit> mysteryShopUnits;
    std::int32_t remainTime = 0;        // seconds until it gets new offers automatically
    std::int32_t freeReflashCount = 0;  // how many free refreshes the player has left
    bool isShowFreeLimit = false;       // whether the page says that the player gets free refreshes every day

    void fields(FieldReader& in) override { in(mysteryShopUnits, remainTime, freeReflashCount, isShowFreeLimit); }
};

}  // namespace RZ
