#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the shop's purchase counts.
struct LoadShopListRequest {
    static constexpr std::int32_t code = 11421;
};

}  // namespace RZ
