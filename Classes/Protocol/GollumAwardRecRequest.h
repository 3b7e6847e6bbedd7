#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Makes a lucky draw: the player strikes a creature, which drops rewards.
struct GollumAwardRecRequest {
    static constexpr std::int32_t code = 11961;
    std::int32_t gollumType = 0;  // the price: 0: free, 1: gold, 2: union dollars

    void fields(FieldWriter& out) const { out(gollumType); }
};

}  // namespace RZ
