#pragma once

#include "Protocol/LoadAllianceRankResponse.h"
#include "UserData/RZAllianceRankUserData.h"
#include "UserData/RZArenaAwardsOnceUserData.h"
#include "Utils/SecondsLeft.h"

#include <optional>

namespace RZ {

/// The current season of the arena. Owned by RZUserData.
struct Arena {
    Records<RZAllianceRankUserData> allianceRankDatas;  // the best player comes last
    bool isRankingOld = false;  // the next message with players replaces the ranking instead of continuing it
    int myRankNumber = 0;
    int challengeTimes = 0;  // challenges left
    int allianceScore = 0;
    std::optional<SecondsLeft> allianceRemainTime;  // until the season ends; empty until the server has sent it
    Records<RZArenaAwardsOnceUserData> allianceAwardsOnceDatas;
};

Arena& arena();

/// The ranking can come in several messages. Only the first one tells how many challenges the player has left.
bool isFirstPart(const LoadAllianceRankResponse& ranking);

}  // namespace RZ
