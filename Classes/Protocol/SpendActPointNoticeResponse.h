#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// How much stamina a walk on the adventure map has cost.
struct SpendActPointNoticeResponse : Registered<SpendActPointNoticeResponse, RZServerResponse> {
    std::uint8_t act = 0;

    void fields(FieldReader& in) override { in(act); }
};

}  // namespace RZ
