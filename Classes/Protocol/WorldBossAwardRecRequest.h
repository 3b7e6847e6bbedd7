#pragma once

#include <cstdint>

namespace RZ {

/// Receives the reward for the last event of the world boss.
struct WorldBossAwardRecRequest {
    static constexpr std::int32_t code = 11861;
};

}  // namespace RZ
