#pragma once

#include "Protocol/WorldBossLastFightViewResponse.h"
#include "UserData/RZBaseUserData.h"

#include <string>
#include <vector>

/// The result of the world boss's last visit.
class RZJoinBossUserData : public RowUserData<RZJoinBossUserData, RZBaseData> {
public:
    /// The status of a player in the ranking. Watched: another player, whose team can be viewed. Waits and Received:
    /// the player himself, whose reward can still be received or was received.
    enum Status { Watched, Waits, Received };

    int bossLevel = 0;
    bool isKilled = false;
    int killTime = 0;
    std::string killerName;
    std::vector<RZ::WorldBossUnit> joinBossDatas;  // the players who took part, in the server's order

    void putDataWithMessage(const RZ::WorldBossLastFightViewResponse& response) {
        bossLevel = response.level;
        isKilled = response.isKilled;
        killTime = response.killTime;
        killerName = response.killName;
        joinBossDatas = response.worldBossUnitLoops;
    }
    void takeReward() {
        for (RZ::WorldBossUnit& each : joinBossDatas) {
            if (each.status == Waits) each.status = Received;
        }
    }
};
