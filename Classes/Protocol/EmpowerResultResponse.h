#pragma once

#include "Protocol/CardUnit.h"
#include "Protocol/PropertiesUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// The card with the values that the gems have raised.
struct EmpowerResultResponse : Registered<EmpowerResultResponse, ResultResponse> {
    CardUnit cardUnit;
    PropertiesUnit changePropsUnit;  // by how much each value has grown

    void successFields(FieldReader& in) override { in(cardUnit, changePropsUnit); }
};

}  // namespace RZ
