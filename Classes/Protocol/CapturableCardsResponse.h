#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The enemies that the popups after a won battle show. Those in `cardUIDs` can be captured, those in `dropCardUIDs`
/// are only shown.
struct CapturableCardsResponse : Registered<CapturableCardsResponse, RZServerResponse> {
    List8<std::string> cardUIDs;
    List8<std::string> dropCardUIDs;

    void fields(FieldReader& in) override { in(cardUIDs, dropCardUIDs); }
};

}  // namespace RZ
