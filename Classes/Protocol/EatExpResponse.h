#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the card has got the experience.
struct EatExpResponse : Registered<EatExpResponse, ResultResponse> {
    std::string baseCard;
    std::int32_t extraValue = 0;  // unused

    void successFields(FieldReader& in) override { in(baseCard, extraValue); }
};

}  // namespace RZ
