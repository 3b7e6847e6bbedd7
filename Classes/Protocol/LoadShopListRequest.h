#pragma once

#include <cstdint>

namespace RZ {

/// Asks how often the player may still buy each entry of the shop.
struct LoadShopListRequest {
    static constexpr std::int32_t code = 11421;
};

}  // namespace RZ
