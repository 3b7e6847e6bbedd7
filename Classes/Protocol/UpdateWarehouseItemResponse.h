#pragma once

#include "Protocol/WarehouseUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Cards or items were put into the player's warehouse, or are gone from it.
struct UpdateWarehouseItemResponse : Registered<UpdateWarehouseItemResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1: put in, 2: gone
    List16<WarehouseUnit> addItemUnits;
    List16<std::string> deleteItemUIDs;

    void fields(FieldReader& in) override {
        in(updateType);
        if (updateType == 1) in(addItemUnits);
        if (updateType == 2) in(deleteItemUIDs);
    }
};

}  // namespace RZ
