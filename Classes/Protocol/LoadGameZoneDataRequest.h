#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the zones of the adventure.
struct LoadGameZoneDataRequest {
    static constexpr std::int32_t code = 11101;
};

}  // namespace RZ
