#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A card in its place in a team.
struct PositionUnit : RZUnitResponse {
    std::uint8_t index = 0;  // 1 to 5
    std::string cardID;

    void fields(FieldReader& in) { in(index, cardID); }
};

}  // namespace RZ
