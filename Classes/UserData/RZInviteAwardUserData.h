#pragma once

#include "Data/AwardTables.h"
#include "UserData/Reward.h"

/// The reward for inviting a number of players.
class RZInviteAwardUserData : public RowUserData<RZInviteAwardUserData, RZInviteAwardData> {
public:
    int status = 0;  // 0: not earned yet, 1: can be received, 2: received
    RZ::Records<RZWareUserData> encorageItemData;

    int getInviteNum() const { return getCfgdata()->getInviteNum(); }

    void putData() override { encorageItemData = readRewards(getCfgdata()->getEncorageItem()); }
};
