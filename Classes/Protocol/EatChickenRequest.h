#pragma once

#include <cstdint>

namespace RZ {

/// Eats the meal.
struct EatChickenRequest {
    static constexpr std::int32_t code = 12053;
};

}  // namespace RZ
