#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// What the sweep brought.
struct StartRaidsResponse : Registered<StartRaidsResponse, ResultResponse> {
    std::int32_t exp = 0;
    std::int32_t cash = 0;
    bool isAutoCapture = false;
    List32<std::int32_t> cardIds;  // rows of the card table, one for each card

    void successFields(FieldReader& in) override { in(exp, cash, isAutoCapture, cardIds); }
};

}  // namespace RZ
