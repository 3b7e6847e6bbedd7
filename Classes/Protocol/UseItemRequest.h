#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Uses an item. `targetGuids` are the cards that the item changes. It is empty for items that change no cards.
struct UseItemRequest {
    static constexpr std::int32_t code = 11257;
    std::string itemGuid;
    std::uint8_t useCount = 1;
    List8<std::string> targetGuids;

    void fields(FieldWriter& out) const { out(itemGuid, useCount, targetGuids); }
};

}  // namespace RZ
