#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the purchase in the shop succeeded.
struct PurchaseItemResponse : Registered<PurchaseItemResponse, ResultResponse> {
    std::int32_t shopId = 0;
    std::int32_t buyTimes = 0;  // how often the player may still buy the entry; below 0: without a limit

    void successFields(FieldReader& in) override { in(shopId, buyTimes); }
};

}  // namespace RZ
