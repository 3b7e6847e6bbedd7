#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the current offers of the mystery shop.
struct MysteryShopViewRequest {
    static constexpr std::int32_t code = 11427;
};

}  // namespace RZ
