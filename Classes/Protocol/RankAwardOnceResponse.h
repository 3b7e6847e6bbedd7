#pragma once

#include "Protocol/AllianceRankAwardOnceUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The rewards of the arena's season.
struct RankAwardOnceResponse : Registered<RankAwardOnceResponse, RZServerResponse> {
    std::int32_t score = 0;       // the player's own score
    std::int32_t remainTime = 0;  // seconds until the season ends
    List8<AllianceRankAwardOnceUnit> allianceRanks;

    void fields(FieldReader& in) override { in(score, remainTime, allianceRanks); }
};

}  // namespace RZ
