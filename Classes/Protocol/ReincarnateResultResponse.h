#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// What the step of the reincarnation brought.
struct ReincarnateResultResponse : Registered<ReincarnateResultResponse, ResultResponse> {
    std::int32_t reqTimes = 0;      // steps done
    std::int32_t reqFreeTimes = 0;  // free steps left
    std::int32_t extraValue = 0;    // unused
    std::string sourceCard;         // the card used up; "1000" for a card that the player hasn't provided
    std::int32_t newCard = 0;       // row of the card table

    void successFields(FieldReader& in) override { in(reqTimes, reqFreeTimes, extraValue, sourceCard, newCard); }
};

}  // namespace RZ
