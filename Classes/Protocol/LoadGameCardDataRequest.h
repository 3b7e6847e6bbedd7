#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the player's cards only. LoadGameRoleDataRequest gets them together with the role.
struct LoadGameCardDataRequest {
    static constexpr std::int32_t code = 11151;
};

}  // namespace RZ
