#pragma once

#include "Protocol/ItemUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// What the lucky draw brought.
struct GollumAwardRecResponse : Registered<GollumAwardRecResponse, ResultResponse> {
    std::int32_t gollumType = 0;  // 0 free, 1 for gold, 2 for union currency
    std::int32_t times = 0;       // draws of this kind left
    bool isCrit = false;          // a very good draw, which shows with a stronger effect
    List32<ItemUnit> itemUnits;

    void successFields(FieldReader& in) override { in(gollumType, times, isCrit, itemUnits); }
};

}  // namespace RZ
