#pragma once

#include <cstdint>

namespace RZ {

/// Asks whether a meal is ready.
struct EatChickenViewRequest {
    static constexpr std::int32_t code = 12051;
};

}  // namespace RZ
