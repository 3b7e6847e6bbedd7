#pragma once

#include "Protocol/ContainerUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All that is in the bag, once after login.
struct LoadGameContainerDataResponse : Registered<LoadGameContainerDataResponse, RZServerResponse> {
    List16<ContainerUnit> itemUnits;

    void fields(FieldReader& in) override { in(itemUnits); }
};

}  // namespace RZ
