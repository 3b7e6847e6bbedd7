#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Tells the server that the player has looked at his missions, so they aren't unread any longer.
struct ReadMissionDataRequest {
    static constexpr std::int32_t code = 11509;
    std::uint8_t readKind = 255;  // 255: all missions

    void fields(FieldWriter& out) const { out(readKind); }
};

}  // namespace RZ
