#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// An entry of the mystery shop.
struct MysteryShopUnit : RZUnitResponse {
    std::int32_t uid = 0;
    std::uint8_t type = 0;       // 1 a card, else an item
    std::int32_t itemID = 0;     // row of the card or item table
    std::int32_t count = 0;      // how many one purchase gives
    std::uint8_t priceType = 0;  // the currency: 1 gold, 2 union currency
    std::int32_t price = 0;
    std::int32_t remainNum = 0;  // purchases still allowed

    void fields(FieldReader& in) { in(uid, type, itemID, count, priceType, price, remainNum); }
};

}  // namespace RZ
