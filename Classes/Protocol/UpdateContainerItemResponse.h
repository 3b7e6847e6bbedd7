#pragma once

#include "Protocol/ContainerUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// An item comes into the bag, changes or leaves it.
struct UpdateContainerItemResponse : Registered<UpdateContainerItemResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 2 leaves, else comes or changes
    std::string deleteItemUID;    // the item that leaves
    ContainerUnit addItemUnit;    // the item that comes or changes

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
