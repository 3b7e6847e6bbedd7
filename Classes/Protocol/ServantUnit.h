#pragma once

#include "Protocol/PropertyUnit.h"

namespace RZ {

/// One of a card's places for servants. A servant is another card that raises the values of the card that it serves.
struct ServantUnit : RZUnitResponse {
    std::int32_t resId = 0;  // row of the servant table
    // whether the place is unlocked
    bool isOpen = false;
    std::string servantCardId;  // only with isOpen; empty: no servant
    std::uint8_t positionLevel = 0;
    List8<PropertyUnit> propUnits;  // by how much the servant raises the card's values

    void fields(FieldReader& in) {
        in(resId, isOpen);
        if (isOpen) in(servantCardId);
        in(positionLevel, propUnits);
    }
};

}  // namespace RZ
