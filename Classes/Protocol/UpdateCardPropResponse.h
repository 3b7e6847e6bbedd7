#pragma once

#include "Protocol/PropertyUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Values of a card that changed.
struct UpdateCardPropResponse : Registered<UpdateCardPropResponse, RZServerResponse> {
    std::string guid;
    List16<PropertyUnit> propUnits;

    void fields(FieldReader& in) override { in(guid, propUnits); }
};

}  // namespace RZ
