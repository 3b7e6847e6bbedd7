#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A card in another player's team.
struct FightAgainstCardUnit : RZUnitResponse {
    std::int32_t cardId = 0;  // row of the card table
    std::int16_t level = 0;

    void fields(FieldReader& in) { in(cardId, level); }
};

}  // namespace RZ
