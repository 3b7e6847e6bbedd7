#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// When the next sweep is possible.
struct RaidsViewResponse : Registered<RaidsViewResponse, RZServerResponse> {
    std::int32_t remainTime = 0;  // seconds

    void fields(FieldReader& in) override { in(remainTime); }
};

}  // namespace RZ
