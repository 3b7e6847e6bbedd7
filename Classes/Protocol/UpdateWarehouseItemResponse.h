#pragma once

#include "Protocol/WarehouseUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Things come into the warehouse or leave it.
struct UpdateWarehouseItemResponse : Registered<UpdateWarehouseItemResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1 come, 2 leave
    List16<WarehouseUnit> addItemUnits;
    List16<std::string> deleteItemUIDs;

    void fields(FieldReader& in) override {
        in(updateType);
        if (updateType == 1) in(addItemUnits);
        if (updateType == 2) in(deleteItemUIDs);
    }
};

}  // namespace RZ
