#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A buff that a fighter has from the start of the battle.
struct CardUnitBuffData {
    std::int32_t fighterIdx = 0;
    std::int32_t buffId = 0;

    void fields(FieldReader& in) { in(fighterIdx, buffId); }
};

}  // namespace RZ
