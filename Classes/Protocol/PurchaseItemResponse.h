#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the purchase in the shop succeeded.
struct PurchaseItemResponse : Registered<PurchaseItemResponse, ResultResponse> {
    std::int32_t shopId = 0;
    std::int32_t buyTimes = 0;  // how often the entry may still be bought; below 0: without a limit

    void successFields(FieldReader& in) override { in(shopId, buyTimes); }
};

}  // namespace RZ
