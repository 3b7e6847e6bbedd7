#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Puts the player on another road point.
struct ResetMapLocationResponse : Registered<ResetMapLocationResponse, RZServerResponse> {
    std::int32_t location = 0;

    void fields(FieldReader& in) override { in(location); }
};

}  // namespace RZ
