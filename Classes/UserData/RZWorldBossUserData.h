#pragma once

#include "Protocol/WorldBossViewResponse.h"
#include "UserData/RZBaseUserData.h"
#include "Utils/SecondsLeft.h"

#include <string>

/// The world boss, before and during its visit.
class RZWorldBossUserData : public RowUserData<RZWorldBossUserData, RZBaseData> {
public:
    int bossLevel = 0;
    SecondsLeft remainTime;     // until the boss comes
    std::string topThreeNames;  // names of the three players who did the most damage
    bool isKilled = false;
    int killedTime = 0;
    std::string killName;  // the player who killed it

    void putDataWithMessage(const RZ::WorldBossViewResponse& response) {
        bossLevel = response.level;
        remainTime = response.remainTime;
        topThreeNames = response.topThree;
        isKilled = response.isKilled;
        killedTime = response.killTime;
        killName = response.killName;
    }
};
