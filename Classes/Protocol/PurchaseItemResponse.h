#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the shop sold it.
struct PurchaseItemResponse : Registered<PurchaseItemResponse, ResultResponse> {
    std::int32_t shopId = 0;
    std::int32_t buyTimes = 0;  // the entry's new purchase count

    void successFields(FieldReader& in) override { in(shopId, buyTimes); }
};

}  // namespace RZ
