#pragma once

#include "Protocol/AwardUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The contents of a box that the player has found on the adventure map.
struct OpenBoxAwardResponse : Registered<OpenBoxAwardResponse, RZServerResponse> {
    AwardUnit award;

    void fields(FieldReader& in) override { in(award); }
};

}  // namespace RZ
