#pragma once

#include "Protocol/ItemUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// The rewards of a lucky draw.
struct GollumAwardRecResponse : Registered<GollumAwardRecResponse, ResultResponse> {
    std::int32_t gollumType = 0;  // the price: 0: free, 1: gold, 2: union dollars
    std::int32_t times = 0;       // how many draws at this price are left
    bool isCrit = false;          // whether the draw was a very good one, for which the game shows a stronger effect
    List32<ItemUnit> itemUnits;

    void successFields(FieldReader& in) override { in(gollumType, times, isCrit, itemUnits); }
};

}  // namespace RZ
