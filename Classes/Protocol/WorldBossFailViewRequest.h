#pragma once

#include <cstdint>

namespace RZ {

/// Unused: the server tells of a lost fight by itself.
struct WorldBossFailViewRequest {
    static constexpr std::int32_t code = 11857;
};

}  // namespace RZ
