#pragma once

#include <cstdint>

namespace RZ {

/// Tells the server that the player has left the battle.
struct EndFightRequest {
    static constexpr std::int32_t code = 11319;
};

}  // namespace RZ
