#pragma once

#include "Data/AwardTables.h"
#include "Protocol/AllianceRankAwardOnceUnit.h"
#include "UserData/RZBaseUserData.h"

/// A reward that the arena gives once. The row contains the reward and the required points.
class RZArenaAwardsOnceUserData : public RowUserData<RZArenaAwardsOnceUserData, RZArenaAwardsOnceData> {
public:
    int isEnchange = 0;  // 0: not earned yet; 1: can be received; 2: received

    void putDataWithUnit(const RZ::AllianceRankAwardOnceUnit& unit) {
        initWithIDC(unit.awardId);
        isEnchange = unit.status;
    }
};
