#pragma once

#include "Protocol/PropertyUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The changed values of a card.
struct UpdateCardPropResponse : Registered<UpdateCardPropResponse, RZServerResponse> {
    std::string guid;
    List16<PropertyUnit> propUnits;

    void fields(FieldReader& in) override { in(guid, propUnits); }
};

}  // namespace RZ
