#pragma once

#include "Protocol/DrawTypeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The new state of a pool from which the player draws cards.
struct UpdateDrawableCardDataResponse : Registered<UpdateDrawableCardDataResponse, RZServerResponse> {
    DrawTypeUnit drawTypeUnit;

    void fields(FieldReader& in) override { in(drawTypeUnit); }
};

}  // namespace RZ
