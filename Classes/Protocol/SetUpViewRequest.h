#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the player's invitation code and the rewards for inviting players.
struct SetUpViewRequest {
    static constexpr std::int32_t code = 11921;
};

}  // namespace RZ
