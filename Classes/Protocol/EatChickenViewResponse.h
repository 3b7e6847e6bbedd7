#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether the player can eat the free meal now.
struct EatChickenViewResponse : Registered<EatChickenViewResponse, RZServerResponse> {
    std::uint8_t state = 0;  // 1: he can eat it

    void fields(FieldReader& in) override { in(state); }
};

}  // namespace RZ
