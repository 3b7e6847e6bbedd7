#pragma once

#include <cstdint>

namespace RZ {

/// Asks whether the player's role is looting.
struct JoinLootRequest {
    static constexpr std::int32_t code = 11357;
};

}  // namespace RZ
