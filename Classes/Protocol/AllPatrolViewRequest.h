#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the players whom the player can fight on patrol.
struct AllPatrolViewRequest {
    static constexpr std::int32_t code = 11377;
};

}  // namespace RZ
