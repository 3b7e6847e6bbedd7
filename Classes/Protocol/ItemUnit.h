#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Some cards or items of the same kind.
struct ItemUnit : RZUnitResponse {
    std::uint8_t type = 0;    // 1: a card, otherwise an item
    std::int32_t itemID = 0;  // row of the card or item table
    std::int32_t count = 0;

    void fields(FieldReader& in) { in(type, itemID, count); }
};

}  // namespace RZ
