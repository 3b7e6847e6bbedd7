#pragma once

#include "Protocol/ServantUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The places for servants of a card.
struct ServantViewResponse : Registered<ServantViewResponse, RZServerResponse> {
    std::string cardId;
    List8<ServantUnit> servantUnits;

    void fields(FieldReader& in) override { in(cardId, servantUnits); }
};

}  // namespace RZ
