#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the fight in a battle report, so that the player can watch it.
struct PVPReplayRequest {
    static constexpr std::int32_t code = 11331;
    std::string avengeId;  // the `avengeId` of the letter, see NoticeUnit

    void fields(FieldWriter& out) const { out(avengeId); }
};

}  // namespace RZ
