/*
 * Selects the reward's table row, then takes over the server's status.
 */
#include "UserData/RZArenaAwardsOnceUserData.h"

#include "Protocol/AllianceRankAwardOnceUnit.h"

void RZArenaAwardsOnceUserData::putDataWithUnit(const RZ::AllianceRankAwardOnceUnit& unit) {
    initWithIDC(unit.awardId);
    isEnchange = unit.status;
}
