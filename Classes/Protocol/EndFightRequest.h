#pragma once

#include <cstdint>

namespace RZ {

/// The player has left the battle.
struct EndFightRequest {
    static constexpr std::int32_t code = 11319;
};

}  // namespace RZ
