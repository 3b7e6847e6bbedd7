#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Starts a patrol.
struct StartPatrolRequest {
    static constexpr std::int32_t code = 11373;
    std::int32_t timeIdx = 0;  // for how long: 1 to 3, in steps of three hours

    void fields(FieldWriter& out) const { out(timeIdx); }
};

}  // namespace RZ
