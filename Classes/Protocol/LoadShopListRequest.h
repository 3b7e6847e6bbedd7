#pragma once

#include <cstdint>

namespace RZ {

/// Asks how often each entry of the shop may still be bought.
struct LoadShopListRequest {
    static constexpr std::int32_t code = 11421;
};

}  // namespace RZ
