#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A number of cards or items of one kind.
struct ItemUnit : RZUnitResponse {
    std::uint8_t type = 0;    // 1 a card, else an item
    std::int32_t itemID = 0;  // its row in the table of its kind
    std::int32_t count = 0;

    void fields(FieldReader& in) { in(type, itemID, count); }
};

}  // namespace RZ
