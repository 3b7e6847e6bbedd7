#pragma once

#include <cstdint>

namespace RZ {

/// Asks how the world boss is.
struct WorldBossViewRequest {
    static constexpr std::int32_t code = 11851;
};

}  // namespace RZ
