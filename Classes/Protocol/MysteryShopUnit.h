#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// An entry of the mystery shop.
struct MysteryShopUnit : RZUnitResponse {
    std::int32_t uid = 0;
    std::uint8_t type = 0;       // 1: a card, otherwise an item
    std::int32_t itemID = 0;     // row of the card or item table
    std::int32_t count = 0;      // how many cards or items the player gets for one purchase
    std::uint8_t priceType = 0;  // the currency: 1: gold, 2: union dollars
    std::int32_t price = 0;
    std::int32_t remainNum = 0;  // how often the player may still buy the entry

    void fields(FieldReader& in) { in(uid, type, itemID, count, priceType, price, remainNum); }
};

}  // namespace RZ
