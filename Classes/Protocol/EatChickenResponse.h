#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player has eaten the meal. `errorUnit` is sent in both cases: it is the text to show.
struct EatChickenResponse : Registered<EatChickenResponse, ResultResponse> {
    void fields(FieldReader& in) override { in(isSuccess, errorUnit); }
};

}  // namespace RZ
