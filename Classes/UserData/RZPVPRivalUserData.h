#pragma once

#include "UserData/RZRivalUserData.h"

namespace RZ {
struct ReadyToPVPResponse;
}

/// The players among whom the player chooses for one fight.
class RZPVPRivalUserData : public RowUserData<RZPVPRivalUserData, RZBaseData> {
public:
    int PVPType = 0;
    int remainingTime = 0;  // seconds left to choose
    bool isNext = false;    // comes without the banner that announces it
    RZ::Records<RZRivalUserData> rivalDatas;

    void putDataWithMessage(const RZ::ReadyToPVPResponse& response);
};
