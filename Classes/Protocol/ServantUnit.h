#pragma once

#include "Protocol/PropertyUnit.h"

namespace RZ {

/// A place beside a card in which another card serves it.
struct ServantUnit : RZUnitResponse {
    std::int32_t resId = 0;  // row of the servant table
    bool isOpen = false;
    std::string servantCardId;  // only when open; empty without a servant
    std::uint8_t positionLevel = 0;
    List8<PropertyUnit> propUnits;  // what the card gains

    void fields(FieldReader& in) {
        in(resId, isOpen);
        if (isOpen) in(servantCardId);
        in(positionLevel, propUnits);
    }
};

}  // namespace RZ
