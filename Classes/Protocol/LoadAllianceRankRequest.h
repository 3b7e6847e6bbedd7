#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the arena's ranking.
struct LoadAllianceRankRequest {
    static constexpr std::int32_t code = 11801;
};

}  // namespace RZ
