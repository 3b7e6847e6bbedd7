#pragma once

#include "Data/ItemTables.h"
#include "UserData/RZBaseUserData.h"

/// A stack of one item.
class RZItemUserData : public RowUserData<RZItemUserData, RZItemInfoData> {
public:
    int count = 0;
    int firstCount = 0;  // of a reward: how many there were before, and how many came
    int changedCount = 0;
    int usedCount = 0;  // of a gem: how many more the player is about to set, not yet confirmed
};
