#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// What a mission asks for, and how much of it is done.
struct MissionTermUnit : RZUnitResponse {
    std::uint8_t termID = 0;
    std::int16_t value = 0;         // the amount wanted
    std::int16_t currentValue = 0;  // the amount reached

    void fields(FieldReader& in) { in(termID, value, currentValue); }
};

}  // namespace RZ
