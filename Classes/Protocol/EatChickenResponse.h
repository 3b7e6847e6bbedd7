#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether the meal was eaten.
struct EatChickenResponse : Registered<EatChickenResponse, RZServerResponse> {
    bool isSuccess = false;
    ErrorOperationUnit errorUnit;  // in either case: what the player is told

    void fields(FieldReader& in) override { in(isSuccess, errorUnit); }
};

}  // namespace RZ
