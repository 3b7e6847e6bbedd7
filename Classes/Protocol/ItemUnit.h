#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Cards or items of one kind, and how many.
struct ItemUnit : RZUnitResponse {
    std::uint8_t type = 0;    // 1 a card, else an item
    std::int32_t itemID = 0;  // row of the card or item table
    std::int32_t count = 0;

    void fields(FieldReader& in) { in(type, itemID, count); }
};

}  // namespace RZ
