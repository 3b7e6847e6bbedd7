#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// When the mystery shop gets new offers automatically.
struct MysteryShopRemainTimeResponse : Registered<MysteryShopRemainTimeResponse, RZServerResponse> {
    std::int32_t remainTime = 0;        // seconds until then
    std::int32_t freeReflashCount = 0;  // how many free refreshes the player has left
    bool isShowFreeLimit = false;       // whether the page says that the player gets free refreshes every day

    void fields(FieldReader& in) override { in(remainTime, freeReflashCount, isShowFreeLimit); }
};

}  // namespace RZ
