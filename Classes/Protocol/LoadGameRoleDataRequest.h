#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the player's role and its cards.
struct LoadGameRoleDataRequest {
    static constexpr std::int32_t code = 11001;
};

}  // namespace RZ
