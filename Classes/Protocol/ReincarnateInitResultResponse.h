#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The state of the reincarnation, see ReincarnateRequest.
struct ReincarnateInitResultResponse : Registered<ReincarnateInitResultResponse, RZServerResponse> {
    std::int32_t reqTimes = 0;       // how many steps the player has done
    std::int32_t reqFreeTimes = 0;   // how many free steps he has left
    std::int32_t extraValue1 = 0;    // unused
    std::int32_t extraValue2 = 0;    // unused
    List16<std::string> cardIDs;     // the cards that take part
    List16<std::string> endCardIDs;  // the cards in `cardIDs` that are already used up

    void fields(FieldReader& in) override { in(reqTimes, reqFreeTimes, extraValue1, extraValue2, cardIDs, endCardIDs); }
};

}  // namespace RZ
