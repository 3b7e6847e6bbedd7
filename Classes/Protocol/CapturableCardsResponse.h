#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// What the popup after a won battle shows: enemies that can be captured, or some that only show and leave.
struct CapturableCardsResponse : Registered<CapturableCardsResponse, RZServerResponse> {
    List8<std::string> cardUIDs;
    List8<std::string> dropCardUIDs;

    void fields(FieldReader& in) override { in(cardUIDs, dropCardUIDs); }
};

}  // namespace RZ
