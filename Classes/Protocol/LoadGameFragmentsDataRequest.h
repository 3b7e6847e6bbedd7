#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the player's fragments, from which he can make cards and items.
struct LoadGameFragmentsDataRequest {
    static constexpr std::int32_t code = 11263;
};

}  // namespace RZ
