#pragma once

#include "Protocol/AllianceRankUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// One part of the arena's ranking. The server may send the ranking in several messages.
struct LoadAllianceRankResponse : Registered<LoadAllianceRankResponse, RZServerResponse> {
    // first part: how many challenges the player has left; further parts: -100; last part: less than -100
    std::int32_t times = 0;
    std::int32_t score = 0;  // the player's own score
    List8<AllianceRankUnit> allianceRanks;

    void fields(FieldReader& in) override { in(times, score, allianceRanks); }
};

}  // namespace RZ
