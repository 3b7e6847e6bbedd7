#pragma once

#include "Data/ThingKind.h"
#include "Socket/MessageFields.h"

namespace RZ {

/// A reward: a card or some items.
struct AwardUnit : RZUnitResponse {
    std::uint8_t type = 0;        // 1: a card, 2: items
    std::int32_t cardID = 0;      // only with a card: row of the card table
    std::int32_t itemID = 0;      // only with items: row of the item table
    std::int32_t firstCount = 0;  // only with items: how many the player had before the reward
    std::int32_t count = 0;       // only with items: how many he has with the reward

    void fields(FieldReader& in) {
        in(type);
        if (type == ThingKind::Card) in(cardID);
        if (type == ThingKind::Item) in(itemID, firstCount, count);
    }
};

}  // namespace RZ
