#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Moves a card or item from the warehouse to the player.
struct TakeOutWarehouseItemRequest {
    static constexpr std::int32_t code = 11255;
    std::string guid;  // id of the card or item; empty: moves all of them

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
