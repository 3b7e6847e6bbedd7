#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the pools from which the player can draw new cards.
struct DrawableCardListRequest {
    static constexpr std::int32_t code = 11401;
};

}  // namespace RZ
