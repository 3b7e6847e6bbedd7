#pragma once

#include "Data/AwardTables.h"
#include "UserData/Reward.h"

/// The reward for a number of invited players.
class RZInviteAwardUserData : public RowUserData<RZInviteAwardUserData, RZInviteAwardData> {
public:
    int status = 0;  // as the server says
    RZ::Records<RZWareUserData> encorageItemData;

    int getInviteNum() const { return getCfgdata()->getInviteNum(); }

    void putData() override { encorageItemData = readRewards(getCfgdata()->getEncorageItem()); }
};
