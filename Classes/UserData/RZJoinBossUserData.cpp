/*
 * Stores the boss's last result and marks the player's reward as received.
 */
#include "UserData/RZJoinBossUserData.h"

#include "Protocol/WorldBossLastFightViewResponse.h"

void RZJoinBossUserData::putDataWithMessage(const RZ::WorldBossLastFightViewResponse& response) {
    bossLevel = response.level;
    isKilled = response.isKilled;
    killTime = response.killTime;
    killerName = response.killName;
    joinBossDatas = response.worldBossUnitLoops;
}

void RZJoinBossUserData::takeReward() {
    for (RZ::WorldBossUnit& each : joinBossDatas) {
        // Entries of other players stay `Watched`, and a second call changes nothing.
        if (each.status == Waits) each.status = Received;
    }
}
