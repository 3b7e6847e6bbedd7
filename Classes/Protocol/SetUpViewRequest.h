#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the player's invitations.
struct SetUpViewRequest {
    static constexpr std::int32_t code = 11921;
};

}  // namespace RZ
