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

    /// One record for each entry of the server's list; the first gets row 1, the second row 2, and so on. Empty if the
    /// list was cut short.
    static RZ::Records<RZLevelAwardsUserData> putDatasWithMessage(const RZ::LevelAwardViewResponse& response);
};
