#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the meal was eaten. `errorUnit` is the text for the player, and is sent in both cases.
struct EatChickenResponse : Registered<EatChickenResponse, ResultResponse> {
    void fields(FieldReader& in) override { in(isSuccess, errorUnit); }
};

}  // namespace RZ
