#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Moves the player to another road point of the adventure map.
struct ResetMapLocationResponse : Registered<ResetMapLocationResponse, RZServerResponse> {
    std::int32_t location = 0;

    void fields(FieldReader& in) override { in(location); }
};

}  // namespace RZ
