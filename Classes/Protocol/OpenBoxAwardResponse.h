#pragma once

#include "Protocol/AwardUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// What a box on the adventure map held.
struct OpenBoxAwardResponse : Registered<OpenBoxAwardResponse, RZServerResponse> {
    AwardUnit award;

    void fields(FieldReader& in) override { in(award); }
};

}  // namespace RZ
