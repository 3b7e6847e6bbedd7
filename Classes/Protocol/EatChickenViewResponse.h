#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether a meal is ready.
struct EatChickenViewResponse : Registered<EatChickenViewResponse, RZServerResponse> {
    std::uint8_t state = 0;  // 1 when it can be eaten

    void fields(FieldReader& in) override { in(state); }
};

}  // namespace RZ
