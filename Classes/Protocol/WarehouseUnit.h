#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A card or item in the warehouse. The player can use it only after he has taken it out.
struct WarehouseUnit : RZUnitResponse {
    std::string guid;
    std::uint8_t place = 0;
    std::int32_t cfgID = 0;       // row of the card or item table
    std::int32_t extraValue = 0;  // unused
    std::int16_t type = 0;        // 1: a card, otherwise an item
    std::int32_t count = 0;
    bool isLifetime = false;    // whether it expires
    std::int32_t lifetime = 0;  // only with isLifetime: seconds left

    void fields(FieldReader& in) {
        in(guid, place, cfgID, extraValue, type, count, isLifetime);
        if (isLifetime) in(lifetime);
    }
};

}  // namespace RZ
