#pragma once

#include "Protocol/WorldBossUnit.h"
#include "UserData/RZBaseUserData.h"

#include <string>
#include <vector>

namespace RZ {
struct WorldBossLastFightViewResponse;
}

/// The result of the world boss's last visit.
class RZJoinBossUserData : public RowUserData<RZJoinBossUserData, RZBaseData> {
public:
    /// Status of a player in the ranking. Only the player himself has a reward.
    enum Status { Watched, Waits, Received };

    int bossLevel = 0;
    bool isKilled = false;
    int killTime = 0;
    std::string killerName;
    std::vector<RZ::WorldBossUnit> joinBossDatas;  // the players who took part, in the server's order

    void putDataWithMessage(const RZ::WorldBossLastFightViewResponse& response);
    void takeReward();
};
