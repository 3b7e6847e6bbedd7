#pragma once

#include <cstdint>

namespace RZ {

/// Asks whether the player's role is on patrol.
struct PatrolViewRequest {
    static constexpr std::int32_t code = 11371;
};

}  // namespace RZ
