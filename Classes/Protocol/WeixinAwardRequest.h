#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the reward for sharing the game with friends.
struct WeixinAwardRequest {
    static constexpr std::int32_t code = 11965;
};

}  // namespace RZ
