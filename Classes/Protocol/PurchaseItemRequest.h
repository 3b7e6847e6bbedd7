#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Buys an entry of the shop.
struct PurchaseItemRequest {
    static constexpr std::int32_t code = 11423;
    std::int32_t shopId = 0;  // row of the shop table
    std::uint8_t count = 0;

    void fields(FieldWriter& out) const { out(shopId, count); }
};

}  // namespace RZ
