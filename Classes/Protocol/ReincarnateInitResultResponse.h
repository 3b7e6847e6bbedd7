#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// How far the reincarnation has come.
struct ReincarnateInitResultResponse : Registered<ReincarnateInitResultResponse, RZServerResponse> {
    std::int32_t reqTimes = 0;       // steps done
    std::int32_t reqFreeTimes = 0;   // free steps left
    std::int32_t extraValue1 = 0;    // unused
    std::int32_t extraValue2 = 0;    // unused
    List16<std::string> cardIDs;     // the cards that take part
    List16<std::string> endCardIDs;  // those of them that are used up

    void fields(FieldReader& in) override { in(reqTimes, reqFreeTimes, extraValue1, extraValue2, cardIDs, endCardIDs); }
};

}  // namespace RZ
