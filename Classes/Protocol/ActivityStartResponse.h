#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// An activity has started. Activities are features that are open only for some time, such as the fight against the
/// world boss.
struct ActivityStartResponse : Registered<ActivityStartResponse, RZServerResponse> {
    std::int32_t actId = 0;  // row of the activity table

    void fields(FieldReader& in) override { in(actId); }
};

}  // namespace RZ
