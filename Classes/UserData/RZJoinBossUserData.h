#pragma once

#include "Protocol/WorldBossUnit.h"
#include "UserData/RZBaseUserData.h"

#include <string>
#include <vector>

namespace RZ {
struct WorldBossLastFightViewResponse;
}

/// How the last event of the world boss ended.
class RZJoinBossUserData : public RowUserData<RZJoinBossUserData, RZBaseData> {
public:
    /// Of somebody who took part: only the player himself has a reward.
    enum Status { Watched, Waits, Received };

    int bossLevel = 0;
    bool isKilled = false;
    int killTime = 0;
    std::string killerName;
    std::vector<RZ::WorldBossUnit> joinBossDatas;  // who took part, as the server ranks them

    void putDataWithMessage(const RZ::WorldBossLastFightViewResponse& response);
    void takeReward();
};
