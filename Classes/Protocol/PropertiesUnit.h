/*
 * Reads a list of named integer values as one unit.
 */
#pragma once

#include "Protocol/PropertyUnit.h"

namespace RZ {

struct PropertiesUnit : RZUnitResponse {
    List8<PropertyUnit> propUnits;

    void fields(FieldReader& in) { in(propUnits); }
};

}  // namespace RZ
