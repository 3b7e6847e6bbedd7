#pragma once

#include "Protocol/ActivityUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All activities, running or not.
struct ActivityStatusResponse : Registered<ActivityStatusResponse, RZServerResponse> {
    List32<ActivityUnit> activityUnitLoops;

    void fields(FieldReader& in) override { in(activityUnitLoops); }
};

}  // namespace RZ
