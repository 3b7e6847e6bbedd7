#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the player's missions.
struct LoadMissionDataRequest {
    static constexpr std::int32_t code = 11501;
    std::uint8_t loadKind = 0;

    void fields(FieldWriter& out) const { out(loadKind); }
};

}  // namespace RZ
