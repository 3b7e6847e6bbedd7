#pragma once

#include "Protocol/DrawTypeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A pool of new cards after a change.
struct UpdateDrawableCardDataResponse : Registered<UpdateDrawableCardDataResponse, RZServerResponse> {
    DrawTypeUnit drawTypeUnit;

    void fields(FieldReader& in) override { in(drawTypeUnit); }
};

}  // namespace RZ
