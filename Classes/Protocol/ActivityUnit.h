#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// An activity and whether it is running.
struct ActivityUnit : RZUnitResponse {
    std::int32_t actId = 0;   // row of the activity table
    std::int32_t status = 0;  // 1: running, 0: not running

    void fields(FieldReader& in) { in(actId, status); }
};

}  // namespace RZ
