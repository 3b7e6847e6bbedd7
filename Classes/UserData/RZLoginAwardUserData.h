#pragma once

#include "Data/AwardTables.h"
#include "UserData/Reward.h"

/// The reward for a day of logins, by whose number the server calls it and the table has its row.
class RZLoginAwardUserData : public RowUserData<RZLoginAwardUserData, RZLoginAwardData> {
public:
    int statue = 0;  // 0 not reached, 1 can be received, 2 was received
    RZ::Records<RZWareUserData> encourageItem;

    int getLoginDays() const { return resIDC; }

    void putData() override { encourageItem = readRewards(getCfgdata()->getEncorageItem()); }
};
