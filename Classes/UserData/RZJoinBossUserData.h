#pragma once

#include "Protocol/WorldBossLastFightViewResponse.h"
#include "UserData/RZBaseUserData.h"

#include <string>
#include <vector>

/// How the last event of the world boss ended.
class RZJoinBossUserData : public RowUserData<RZJoinBossUserData, RZBaseData> {
public:
    int bossLevel = 0;
    bool isKilled = false;
    int killTime = 0;
    std::string killerName;
    std::vector<RZ::WorldBossUnit> joinBossDatas;  // who took part, as the server ranks them

    void putDataWithMessage(const RZ::WorldBossLastFightViewResponse& response) {
        bossLevel = response.level;
        isKilled = response.isKilled;
        killTime = response.killTime;
        killerName = response.killName;
        joinBossDatas = response.worldBossUnitLoops;
    }
};
