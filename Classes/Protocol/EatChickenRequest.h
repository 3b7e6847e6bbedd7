#pragma once

#include <cstdint>

namespace RZ {

/// Eats the free meal that is served at certain hours.
struct EatChickenRequest {
    static constexpr std::int32_t code = 12053;
};

}  // namespace RZ
