#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the meal was eaten. `errorUnit` comes in either case: what the player is told.
struct EatChickenResponse : Registered<EatChickenResponse, ResultResponse> {
    void fields(FieldReader& in) override { in(isSuccess, errorUnit); }
};

}  // namespace RZ
