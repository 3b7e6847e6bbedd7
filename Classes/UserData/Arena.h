#pragma once

#include "UserData/RZAllianceRankUserData.h"
#include "UserData/RZArenaAwardsOnceUserData.h"
#include "Utils/SecondsLeft.h"

#include <optional>

namespace RZ {

/// The arena's season. The hub owns it.
struct Arena {
    Records<RZAllianceRankUserData> allianceRankDatas;  // the best comes last
    bool isRankingOld = false;                          // the next places are those of a new ranking
    int myRankNumber = 0;
    int challengeTimes = 0;  // left
    int allianceScore = 0;
    std::optional<SecondsLeft> allianceRemainTime;  // of the season; nothing until the server has told
    Records<RZArenaAwardsOnceUserData> allianceAwardsOnceDatas;
};

Arena& arena();

}  // namespace RZ
