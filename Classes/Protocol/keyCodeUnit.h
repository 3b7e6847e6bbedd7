#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A reward for inviting players.
struct keyCodeUnit : RZUnitResponse {
    std::int16_t firstValue = 0;  // unused
    std::uint8_t statue = 0;      // whether it can be received

    void fields(FieldReader& in) { in(firstValue, statue); }
};

}  // namespace RZ
