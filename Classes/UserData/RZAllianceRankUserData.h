#pragma once

#include "Protocol/AllianceRankUnit.h"
#include "UserData/RivalCards.h"

#include <string>

/// A player in the arena's ranking.
class RZAllianceRankUserData : public RowUserData<RZAllianceRankUserData, RZBaseData> {
public:
    std::string playerName;
    std::string roleId;
    int rank = 0;
    int score = 0;
    int status = 0;  // 3: the player himself
    RZ::Records<RZCardUserData> cards;

    void putDataWithUnit(const RZ::AllianceRankUnit& unit) {
        playerName = unit.playerName;
        roleId = unit.roleId;
        rank = unit.rank;
        score = unit.score;
        status = unit.status;
        cards = makeRivalCards(unit.cards);
    }

    /// For sorting the ranking: the best player comes last.
    static bool sortRank(const RZAllianceRankUserData* a, const RZAllianceRankUserData* b) { return a->rank > b->rank; }
};
