#pragma once

#include "Protocol/WarehouseUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All cards and items in the player's warehouse.
struct LoadGameWarehouseDataResponse : Registered<LoadGameWarehouseDataResponse, RZServerResponse> {
    List16<WarehouseUnit> itemUnits;

    void fields(FieldReader& in) override { in(itemUnits); }
};

}  // namespace RZ
