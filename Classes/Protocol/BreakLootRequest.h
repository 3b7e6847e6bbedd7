#pragma once

#include <cstdint>

namespace RZ {

/// Breaks off looting before its time is up.
struct BreakLootRequest {
    static constexpr std::int32_t code = 11355;
};

}  // namespace RZ
