#pragma once

#include "Protocol/PropertyUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Values of the role that changed.
struct UpdateRolePropResponse : Registered<UpdateRolePropResponse, RZServerResponse> {
    List16<PropertyUnit> propUnits;

    void fields(FieldReader& in) override { in(propUnits); }
};

}  // namespace RZ
