#pragma once

#include <cstdint>

namespace RZ {

/// Asks how many lucky draws the player has left.
struct GollumAwardViewRequest {
    static constexpr std::int32_t code = 11963;
};

}  // namespace RZ
