#pragma once

#include "UserData/RZRivalUserData.h"

namespace RZ {
struct ReadyToPVPResponse;
}

/// The rivals among whom the player can choose for a fight.
class RZPVPRivalUserData : public RowUserData<RZPVPRivalUserData, RZBaseData> {
public:
    int PVPType = 0;
    std::int64_t deadline = 0;  // when the choice ends, in milliseconds; a closed page doesn't stop the time
    bool isNext = false;        // opens without the banner that announces it
    RZ::Records<RZRivalUserData> rivalDatas;

    void putDataWithMessage(const RZ::ReadyToPVPResponse& response);
};
