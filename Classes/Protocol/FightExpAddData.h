#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The experience that a fighter gains in the battle.
struct FightExpAddData {
    std::int32_t cardID = 0;  // the fighter
    std::int16_t exp = 0;

    void fields(FieldReader& in) { in(cardID, exp); }
};

}  // namespace RZ
