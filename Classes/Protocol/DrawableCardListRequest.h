#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the pools of new cards.
struct DrawableCardListRequest {
    static constexpr std::int32_t code = 11401;
};

}  // namespace RZ
