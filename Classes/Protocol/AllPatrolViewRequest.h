#pragma once

#include <cstdint>

namespace RZ {

/// Asks whom the player can meet on patrol.
struct AllPatrolViewRequest {
    static constexpr std::int32_t code = 11377;
};

}  // namespace RZ
