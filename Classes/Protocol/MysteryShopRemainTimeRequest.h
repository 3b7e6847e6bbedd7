#pragma once

#include <cstdint>

namespace RZ {

/// Asks when the mystery shop refreshes by itself.
struct MysteryShopRemainTimeRequest {
    static constexpr std::int32_t code = 11433;
};

}  // namespace RZ
