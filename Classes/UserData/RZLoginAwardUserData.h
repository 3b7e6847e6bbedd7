#pragma once

#include "Data/AwardTables.h"
#include "UserData/Reward.h"

/// The reward for a number of login days. That number is the id, both for the server and in the table.
class RZLoginAwardUserData : public RowUserData<RZLoginAwardUserData, RZLoginAwardData> {
public:
    int statue = 0;  // 0: not reached, 1: can be received, 2: received
    RZ::Records<RZWareUserData> encourageItem;

    int getLoginDays() const { return resIDC; }

    void putData() override { encourageItem = readRewards(getCfgdata()->getEncorageItem()); }
};
