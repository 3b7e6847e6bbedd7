#pragma once

#include "Protocol/FightAgainstCardUnit.h"

namespace RZ {

/// A player in the arena's ranking.
struct AllianceRankUnit : RZUnitResponse {
    std::string playerName;
    std::string roleId;
    std::int32_t rank = 0;
    std::int32_t score = 0;
    List8<FightAgainstCardUnit> cards;
    // 0: not shown, 1: a top player, 2: can be challenged, 3: the player himself, 4: ranked behind him
    std::uint8_t status = 0;

    void fields(FieldReader& in) { in(playerName, roleId, rank, score, cards, status); }
};

}  // namespace RZ
