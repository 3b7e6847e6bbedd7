#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// An activity ends.
struct ActivityEndResponse : Registered<ActivityEndResponse, RZServerResponse> {
    std::int32_t actId = 0;  // row of the activity table

    void fields(FieldReader& in) override { in(actId); }
};

}  // namespace RZ
