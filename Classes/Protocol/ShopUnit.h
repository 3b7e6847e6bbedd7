#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// How often the player may still buy an entry of the shop.
struct ShopUnit : RZUnitResponse {
    std::int32_t shopId = 0;    // row of the shop table
    std::int32_t buyTimes = 0;  // below 0: without a limit

    void fields(FieldReader& in) { in(shopId, buyTimes); }
};

}  // namespace RZ
