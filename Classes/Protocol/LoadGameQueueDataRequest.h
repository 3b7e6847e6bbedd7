#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the player's teams.
struct LoadGameQueueDataRequest {
    static constexpr std::int32_t code = 11201;
};

}  // namespace RZ
