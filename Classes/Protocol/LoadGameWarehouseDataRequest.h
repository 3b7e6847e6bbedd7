#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the cards and items in the player's warehouse.
struct LoadGameWarehouseDataRequest {
    static constexpr std::int32_t code = 11253;
    std::uint8_t place = 255;  // 255: the whole warehouse

    void fields(FieldWriter& out) const { out(place); }
};

}  // namespace RZ
