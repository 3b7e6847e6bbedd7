#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the mystery shop sold it.
struct MysteryShopBuyResponse : Registered<MysteryShopBuyResponse, ResultResponse> {
    std::int32_t uid = 0;        // of the entry
    std::int32_t remainNum = 0;  // purchases of it still allowed

    void successFields(FieldReader& in) override { in(uid, remainNum); }
};

}  // namespace RZ
