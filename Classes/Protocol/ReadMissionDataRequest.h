#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The player has seen the missions.
struct ReadMissionDataRequest {
    static constexpr std::int32_t code = 11509;
    std::uint8_t readKind = 255;  // all of them

    void fields(FieldWriter& out) const { out(readKind); }
};

}  // namespace RZ
