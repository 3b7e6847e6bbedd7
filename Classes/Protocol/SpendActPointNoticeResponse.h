#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The stamina that a walk has cost.
struct SpendActPointNoticeResponse : Registered<SpendActPointNoticeResponse, RZServerResponse> {
    std::uint8_t act = 0;

    void fields(FieldReader& in) override { in(act); }
};

}  // namespace RZ
