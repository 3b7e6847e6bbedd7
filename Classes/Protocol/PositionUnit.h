#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A card of a team, and its place there.
struct PositionUnit : RZUnitResponse {
    std::uint8_t index = 0;  // the place, 1 to 5
    std::string cardID;

    void fields(FieldReader& in) { in(index, cardID); }
};

}  // namespace RZ
