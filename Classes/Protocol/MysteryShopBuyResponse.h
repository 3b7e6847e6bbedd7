#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the purchase in the mystery shop succeeded.
struct MysteryShopBuyResponse : Registered<MysteryShopBuyResponse, ResultResponse> {
    std::int32_t uid = 0;        // the entry's id
    std::int32_t remainNum = 0;  // how often the entry may still be bought

    void successFields(FieldReader& in) override { in(uid, remainNum); }
};

}  // namespace RZ
