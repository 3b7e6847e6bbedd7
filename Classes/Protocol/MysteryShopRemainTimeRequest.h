#pragma once

#include <cstdint>

namespace RZ {

/// Asks when the mystery shop gets new offers automatically.
struct MysteryShopRemainTimeRequest {
    static constexpr std::int32_t code = 11433;
};

}  // namespace RZ
