#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// What the battle leaves to be captured and picked up.
struct CapturableCardsResponse : Registered<CapturableCardsResponse, RZServerResponse> {
    List8<std::string> cardUIDs;
    List8<std::string> dropCardUIDs;

    void fields(FieldReader& in) override { in(cardUIDs, dropCardUIDs); }
};

}  // namespace RZ
