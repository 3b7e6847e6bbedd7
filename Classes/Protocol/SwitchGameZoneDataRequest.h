#pragma once

#include <cstdint>

namespace RZ {

/// Switches between the ordinary zones and the activity's; the new set comes as a LoadGameZoneDataResponse.
struct SwitchGameZoneDataRequest {
    static constexpr std::int32_t code = 11105;
};

}  // namespace RZ
