#pragma once

#include "Protocol/ContainerUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All items in the player's bag. Part of each answer to a LoadGameRoleDataRequest.
struct LoadGameContainerDataResponse : Registered<LoadGameContainerDataResponse, RZServerResponse> {
    List16<ContainerUnit> itemUnits;

    void fields(FieldReader& in) override { in(itemUnits); }
};

}  // namespace RZ
