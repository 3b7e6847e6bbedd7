#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A goal of a mission, and how far the player has got.
struct MissionTermUnit : RZUnitResponse {
    std::uint8_t termID = 0;
    std::int16_t value = 0;         // the amount that the goal needs
    std::int16_t currentValue = 0;  // the amount that the player has reached

    void fields(FieldReader& in) { in(termID, value, currentValue); }
};

}  // namespace RZ
