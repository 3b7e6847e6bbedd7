#pragma once

#include <cstdint>

namespace RZ {

/// Replaces the offers of the mystery shop at once, without waiting for the next automatic refresh.
struct MysteryShopReflashRequest {
    static constexpr std::int32_t code = 11431;
};

}  // namespace RZ
