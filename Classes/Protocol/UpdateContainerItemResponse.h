#pragma once

#include "Protocol/ContainerUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// An item in the player's bag is new, has changed or is gone.
struct UpdateContainerItemResponse : Registered<UpdateContainerItemResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 2: gone, otherwise new or changed
    std::string deleteItemUID;    // the item that is gone
    ContainerUnit addItemUnit;    // the new or changed item

    void fields(FieldReader& in) override {
        in(updateType);
        if (updateType == 2) {
            in(deleteItemUID);
        } else {
            in(addItemUnit);
        }
    }
};

}  // namespace RZ
