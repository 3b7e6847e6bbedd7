/*
 * Decodes a successful evolution's payload in wire order: the card first, then its property sets.
 */
#pragma once

#include "Protocol/CardUnit.h"
#include "Protocol/PropertiesUnit.h"
#include "Protocol/ResultResponse.h"

#include <array>

namespace RZ {

/// The card after it has evolved.
struct EvolveResultResponse : Registered<EvolveResultResponse, ResultResponse> {
    CardUnit cardUnit;
    std::array<PropertiesUnit, 5> extraProps;  // unused

    void successFields(FieldReader& in) override {
        in(cardUnit);
        // No count is read here: the array's size fixes it at five sets.
        for (PropertiesUnit& props : extraProps) in(props);
    }
};

}  // namespace RZ
