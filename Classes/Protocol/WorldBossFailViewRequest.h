#pragma once

#include <cstdint>

namespace RZ {

/// Unused: the server tells of a lost fight by itself, and needn't answer this.
struct WorldBossFailViewRequest {
    static constexpr std::int32_t code = 11857;
};

}  // namespace RZ
