#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A bonus for one fighter or a whole team, shown before the first round.
struct FightAddingData {
    std::uint8_t teamNumber = 0;
    std::uint8_t type = 0;       // 1 for one fighter, 2 for a whole team
    std::int32_t unitID = 0;     // only with type 1: the fighter who gets the bonus
    std::uint8_t addSource = 0;  // 2: for a title; any other value: for something else
    std::int32_t value = 0;      // the bonus as a factor, in percent: 150 is shown as "x 1.5"

    void fields(FieldReader& in) {
        in(teamNumber, type);
        if (type == 1) in(unitID);
        in(addSource, value);
    }
};

}  // namespace RZ
