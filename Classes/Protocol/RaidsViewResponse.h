#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// When the player can sweep a map again, see StartRaidsRequest.
struct RaidsViewResponse : Registered<RaidsViewResponse, RZServerResponse> {
    std::int32_t remainTime = 0;  // seconds until then

    void fields(FieldReader& in) override { in(remainTime); }
};

}  // namespace RZ
