#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// What the server knows about an entry of the shop.
struct ShopUnit : RZUnitResponse {
    std::int32_t shopId = 0;  // row of the shop table
    std::int32_t buyTimes = 0;

    void fields(FieldReader& in) { in(shopId, buyTimes); }
};

}  // namespace RZ
