#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Sends the player's role looting.
struct StartLootRequest {
    static constexpr std::int32_t code = 11351;
    static constexpr int kHoursPerStep = 3;  // how long one step of `timeIdx` takes, for looting and for patrols
    std::int32_t timeIdx = 0;                // the duration, 1 to 3 steps

    void fields(FieldWriter& out) const { out(timeIdx); }
};

}  // namespace RZ
