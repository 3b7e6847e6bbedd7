#pragma once

#include "UserData/RZAllianceRankUserData.h"
#include "UserData/RZArenaAwardsOnceUserData.h"

namespace RZ {

/// The arena's season. The hub owns it.
struct Arena {
    Records<RZAllianceRankUserData> allianceRankDatas;  // the best comes last
    int myRankNumber = 0;
    int challengeTimes = 0;  // left
    int allianceScore = 0;
    int allianceRemainTime = 0;  // of the season
    Records<RZArenaAwardsOnceUserData> allianceAwardsOnceDatas;
};

Arena& arena();

}  // namespace RZ
