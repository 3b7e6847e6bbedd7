#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A reward for inviting players.
struct keyCodeUnit : RZUnitResponse {
    std::int16_t firstValue = 0;  // unused
    std::uint8_t statue = 0;      // 0: not earned yet, 1: can be received, 2: received

    void fields(FieldReader& in) { in(firstValue, statue); }
};

}  // namespace RZ
