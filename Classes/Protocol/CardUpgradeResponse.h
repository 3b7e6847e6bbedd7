#pragma once

#include "Protocol/CardUnit.h"
#include "Protocol/PropertyUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A card has reached a new level.
struct CardUpgradeResponse : Registered<CardUpgradeResponse, RZServerResponse> {
    CardUnit cardUnit;
    List8<PropertyUnit> propUnits;  // by how much each value has grown

    void fields(FieldReader& in) override { in(cardUnit, propUnits); }
};

}  // namespace RZ
