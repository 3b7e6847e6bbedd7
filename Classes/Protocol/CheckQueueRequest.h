#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks whether a team is ready to start: the default team for a stage, otherwise the team for looting or for patrols.
struct CheckQueueRequest {
    static constexpr std::int32_t code = 11343;
    std::uint8_t fightType = 0;  // what it starts: 0: a stage, 1: looting, 2: a patrol

    void fields(FieldWriter& out) const { out(fightType); }
};

}  // namespace RZ
