#include "UserData/RZPVPRivalUserData.h"

#include "Protocol/ReadyToPVPResponse.h"

void RZPVPRivalUserData::putDataWithMessage(const RZ::ReadyToPVPResponse& response) {
    PVPType = response.pvpType;
    remainingTime = response.remainingTime;
    isNext = response.isNext;
    rivalDatas = RZ::makeRecords<RZRivalUserData>(response.fightAgainstUnits);
}
