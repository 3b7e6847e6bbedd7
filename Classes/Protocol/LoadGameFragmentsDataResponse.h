#pragma once

#include "Protocol/ContainerUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The item fragments that the player holds.
struct LoadGameFragmentsDataResponse : Registered<LoadGameFragmentsDataResponse, RZServerResponse> {
    List16<ContainerUnit> itemUnits;

    void fields(FieldReader& in) override { in(itemUnits); }
};

}  // namespace RZ
