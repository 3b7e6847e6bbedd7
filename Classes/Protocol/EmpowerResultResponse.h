#pragma once

#include "Protocol/CardUnit.h"
#include "Protocol/PropertiesUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// The card after it was empowered.
struct EmpowerResultResponse : Registered<EmpowerResultResponse, ResultResponse> {
    CardUnit cardUnit;
    PropertiesUnit changePropsUnit;  // how much each value gained

    void successFields(FieldReader& in) override { in(cardUnit, changePropsUnit); }
};

}  // namespace RZ
