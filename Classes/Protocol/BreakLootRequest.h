#pragma once

#include <cstdint>

namespace RZ {

/// Stops looting early.
struct BreakLootRequest {
    static constexpr std::int32_t code = 11355;
};

}  // namespace RZ
