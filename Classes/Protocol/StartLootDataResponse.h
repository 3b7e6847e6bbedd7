#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's role has started looting.
struct StartLootDataResponse : Registered<StartLootDataResponse, RZServerResponse> {
    std::int32_t cdTime = 0;  // seconds left

    void fields(FieldReader& in) override { in(cdTime); }
};

}  // namespace RZ
