#pragma once

#include "Protocol/PropertyUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The changed values of the role.
struct UpdateRolePropResponse : Registered<UpdateRolePropResponse, RZServerResponse> {
    List16<PropertyUnit> propUnits;

    void fields(FieldReader& in) override { in(propUnits); }
};

}  // namespace RZ
