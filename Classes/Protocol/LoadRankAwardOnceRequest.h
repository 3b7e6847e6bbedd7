#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the rewards of the arena's season.
struct LoadRankAwardOnceRequest {
    static constexpr std::int32_t code = 11803;
};

}  // namespace RZ
