#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Sends the player's role on patrol.
struct StartPatrolRequest {
    static constexpr std::int32_t code = 11373;
    std::int32_t timeIdx = 0;  // the duration: 1 to 3 steps of three hours

    void fields(FieldWriter& out) const { out(timeIdx); }
};

}  // namespace RZ
