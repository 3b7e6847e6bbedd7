#pragma once

#include <cstdint>

namespace RZ {

/// Unused: the server sends the WorldBossFailViewResponse without a request.
struct WorldBossFailViewRequest {
    static constexpr std::int32_t code = 11857;
};

}  // namespace RZ
