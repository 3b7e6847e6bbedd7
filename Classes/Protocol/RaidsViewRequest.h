#pragma once

#include <cstdint>

namespace RZ {

/// Asks when the player can sweep a map again, see StartRaidsRequest.
struct RaidsViewRequest {
    static constexpr std::int32_t code = 12021;
};

}  // namespace RZ
