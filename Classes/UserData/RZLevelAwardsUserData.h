#pragma once

#include "Data/AwardTables.h"
#include "UserData/Reward.h"

namespace RZ {
struct LevelAwardViewResponse;
}

/// The reward for reaching a level.
class RZLevelAwardsUserData : public RowUserData<RZLevelAwardsUserData, RZLevelAwardsData> {
public:
    int status = 0;  // 0 not reached, 1 can be received, 2 was received
    RZ::Records<RZWareUserData> awardItems;

    int getLevel() const { return getCfgdata()->getLevel(); }

    void putData() override { awardItems = readRewards(getCfgdata()->getAwardItem()); }

    /// One for each row from 1 on; none at all when the server's list didn't arrive whole.
    static RZ::Records<RZLevelAwardsUserData> putDatasWithMessage(const RZ::LevelAwardViewResponse& response);
};
