#pragma once

#include "Protocol/ReadyToPVPResponse.h"
#include "UserData/RZRivalUserData.h"

/// The players among whom the player chooses for one fight.
class RZPVPRivalUserData : public RowUserData<RZPVPRivalUserData, RZBaseData> {
public:
    int PVPType = 0;
    int remainingTime = 0;  // seconds left to choose
    bool isNext = false;    // comes without the banner that announces it
    RZ::Records<RZRivalUserData> rivalDatas;

    void putDataWithMessage(const RZ::ReadyToPVPResponse& response) {
        PVPType = response.pvpType;
        remainingTime = response.remainingTime;
        isNext = response.isNext;
        rivalDatas = RZ::makeRecords<RZRivalUserData>(response.fightAgainstUnits);
    }
};
