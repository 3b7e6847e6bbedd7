#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the reward for staying online.
struct OnlineAwardViewRequest {
    static constexpr std::int32_t code = 11945;
};

}  // namespace RZ
