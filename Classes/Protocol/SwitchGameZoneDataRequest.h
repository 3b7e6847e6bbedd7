#pragma once

#include <cstdint>

namespace RZ {

/// Switches between the ordinary zones and those of an activity. The server answers with the zones, in a
/// LoadGameZoneDataResponse.
struct SwitchGameZoneDataRequest {
    static constexpr std::int32_t code = 11105;
};

}  // namespace RZ
