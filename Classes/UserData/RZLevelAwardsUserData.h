#pragma once

#include "Data/AwardTables.h"
#include "UserData/Reward.h"

namespace RZ {
struct LevelAwardViewResponse;
}

/// The reward for reaching a level.
class RZLevelAwardsUserData : public RowUserData<RZLevelAwardsUserData, RZLevelAwardsData> {
public:
    int status = 0;  // 0: level not reached, 1: can be received, 2: received
    RZ::Records<RZWareUserData> awardItems;

    int getLevel() const { return getCfgdata()->getLevel(); }

    void putData() override { awardItems = readRewards(getCfgdata()->getAwardItem()); }

    /// One record for each row from 1 on. Empty if the server's list was cut short.
    static RZ::Records<RZLevelAwardsUserData> putDatasWithMessage(const RZ::LevelAwardViewResponse& response);
};
