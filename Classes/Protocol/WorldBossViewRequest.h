#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the state of the world boss.
struct WorldBossViewRequest {
    static constexpr std::int32_t code = 11851;
};

}  // namespace RZ
