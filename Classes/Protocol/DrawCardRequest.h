#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Recruits new cards: draws them at random from a pool.
struct DrawCardRequest {
    static constexpr std::int32_t code = 11403;
    std::int32_t drawType = 0;  // the pool's `type`, see DrawTypeUnit
    std::uint8_t drawCount = 0;

    void fields(FieldWriter& out) const { out(drawType, drawCount); }
};

}  // namespace RZ
