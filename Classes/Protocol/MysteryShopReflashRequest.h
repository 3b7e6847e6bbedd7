#pragma once

#include <cstdint>

namespace RZ {

/// Refreshes the mystery shop at once.
struct MysteryShopReflashRequest {
    static constexpr std::int32_t code = 11431;
};

}  // namespace RZ
