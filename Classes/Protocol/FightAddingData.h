#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A bonus shown before the first round.
struct FightAddingData {
    std::uint8_t teamNumber = 0;
    std::uint8_t type = 0;    // 1 for a single fighter
    std::int32_t unitID = 0;  // that fighter, only type 1
    std::uint8_t addSource = 0;
    std::int32_t value = 0;  // in hundredths

    void fields(FieldReader& in) {
        in(teamNumber, type);
        if (type == 1) in(unitID);
        in(addSource, value);
    }
};

}  // namespace RZ
