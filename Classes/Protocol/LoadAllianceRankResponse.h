#pragma once

#include "Protocol/AllianceRankUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A part of the arena's ranking, which can take several messages.
struct LoadAllianceRankResponse : Registered<LoadAllianceRankResponse, RZServerResponse> {
    std::int32_t times = 0;  // challenges left in the first part; -100 in further parts, below -100 in the last
    std::int32_t score = 0;  // the player's own
    List8<AllianceRankUnit> allianceRanks;

    void fields(FieldReader& in) override { in(times, score, allianceRanks); }
};

}  // namespace RZ
