#pragma once

#include "Protocol/DrawTypeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The pools from which the player can draw new cards.
struct DrawableCardListResponse : Registered<DrawableCardListResponse, RZServerResponse> {
    std::string extraText;  // unused
    List8<DrawTypeUnit> drawableCards;

    void fields(FieldReader& in) override { in(extraText, drawableCards); }
};

}  // namespace RZ
