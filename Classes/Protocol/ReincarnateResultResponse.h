#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// The new card from one step of a reincarnation.
struct ReincarnateResultResponse : Registered<ReincarnateResultResponse, ResultResponse> {
    std::int32_t reqTimes = 0;      // how many steps the player has done
    std::int32_t reqFreeTimes = 0;  // how many free steps he has left
    std::int32_t extraValue = 0;    // unused
    std::string sourceCard;    // the card that was used up; "1000": a place for which the player had chosen no card
    std::int32_t newCard = 0;  // the new card: row of the card table

    void successFields(FieldReader& in) override { in(reqTimes, reqFreeTimes, extraValue, sourceCard, newCard); }
};

}  // namespace RZ
