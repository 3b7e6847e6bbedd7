#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the items in the player's bag.
struct LoadGameContainerDataRequest {
    static constexpr std::int32_t code = 11251;
};

}  // namespace RZ
