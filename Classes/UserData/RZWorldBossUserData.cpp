/*
 * Copies the server's answer about the world boss into the record, so each message replaces the
 * values of the one before.
 */
#include "UserData/RZWorldBossUserData.h"

#include "Protocol/WorldBossViewResponse.h"

void RZWorldBossUserData::putDataWithMessage(const RZ::WorldBossViewResponse& response) {
    bossLevel = response.level;
    remainTime = response.remainTime;
    topThreeNames = response.topThree;
    isKilled = response.isKilled;
    killedTime = response.killTime;
    killName = response.killName;
}
