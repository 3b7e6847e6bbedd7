#pragma once

#include "Protocol/ContainerUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's fragments, from which he can make cards and items.
struct LoadGameFragmentsDataResponse : Registered<LoadGameFragmentsDataResponse, RZServerResponse> {
    List16<ContainerUnit> itemUnits;

    void fields(FieldReader& in) override { in(itemUnits); }
};

}  // namespace RZ
