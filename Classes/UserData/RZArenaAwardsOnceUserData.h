#pragma once

#include "Data/AwardTables.h"
#include "UserData/RZBaseUserData.h"

namespace RZ {
struct AllianceRankAwardOnceUnit;
}

/// A reward that the arena gives once. Its row says what, and for which score.
class RZArenaAwardsOnceUserData : public RowUserData<RZArenaAwardsOnceUserData, RZArenaAwardsOnceData> {
public:
    int isEnchange = 0;  // whether it was received, as the server says

    void putDataWithUnit(const RZ::AllianceRankAwardOnceUnit& unit);
};
