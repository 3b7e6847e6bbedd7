#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Leaves the adventure map.
struct LeaveZoneSceneRequest {
    static constexpr std::int32_t code = 11311;
    std::uint8_t leaveType = 0;  // 1: leave, 2: give up the map

    void fields(FieldWriter& out) const { out(leaveType); }
};

}  // namespace RZ
