#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A card in the team of another player, which the player looks at.
struct CardData {
    std::int32_t cardId = 0;  // row of the card table
    std::int32_t lvl = 0;

    void fields(FieldReader& in) { in(cardId, lvl); }
};

}  // namespace RZ
