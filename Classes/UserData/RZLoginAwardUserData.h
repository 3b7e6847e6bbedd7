#pragma once

#include "Data/AwardTables.h"
#include "UserData/Reward.h"

/// The reward for a day of logins. Its row is that of the day.
class RZLoginAwardUserData : public RowUserData<RZLoginAwardUserData, RZLoginAwardData> {
public:
    int statue = 0;  // 0 not reached, 1 can be received, 2 was received
    RZ::Records<RZWareUserData> encourageItem;

    int getLoginDays() const { return getCfgdata()->getLoginDays(); }

    void putData() override { encourageItem = readRewards(getCfgdata()->getEncorageItem()); }
};
