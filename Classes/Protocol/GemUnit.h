#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The gems of one kind that have been used to empower a card.
struct GemUnit : RZUnitResponse {
    std::int32_t gemID = 0;  // row of the item table
    std::uint8_t count = 0;

    void fields(FieldReader& in) { in(gemID, count); }
};

}  // namespace RZ
