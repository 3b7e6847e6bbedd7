#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the arena's rewards.
struct LoadRankAwardOnceRequest {
    static constexpr std::int32_t code = 11803;
};

}  // namespace RZ
