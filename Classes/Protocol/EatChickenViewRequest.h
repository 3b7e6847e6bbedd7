#pragma once

#include <cstdint>

namespace RZ {

/// Asks whether the player can eat the free meal now.
struct EatChickenViewRequest {
    static constexpr std::int32_t code = 12051;
};

}  // namespace RZ
