#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the purchase in the mystery shop succeeded.
struct MysteryShopBuyResponse : Registered<MysteryShopBuyResponse, ResultResponse> {
    std::int32_t uid = 0;        // id of the entry
    std::int32_t remainNum = 0;  // how often the player may still buy the entry

    void successFields(FieldReader& in) override { in(uid, remainNum); }
};

}  // namespace RZ
