#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Starts looting.
struct StartLootRequest {
    static constexpr std::int32_t code = 11351;
    static constexpr int kHoursPerStep = 3;  // also for patrols
    std::int32_t timeIdx = 0;                // for how long: 1 to 3 steps

    void fields(FieldWriter& out) const { out(timeIdx); }
};

}  // namespace RZ
