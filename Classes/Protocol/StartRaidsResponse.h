#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// The rewards for sweeping a map.
struct StartRaidsResponse : Registered<StartRaidsResponse, ResultResponse> {
    std::int32_t exp = 0;
    std::int32_t cash = 0;
    bool isAutoCapture = false;
    List32<std::int32_t> cardIds;  // the captured cards: for each one its row of the card table

    void successFields(FieldReader& in) override { in(exp, cash, isAutoCapture, cardIds); }
};

}  // namespace RZ
