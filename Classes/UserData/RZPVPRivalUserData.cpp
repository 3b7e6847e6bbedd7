/*
 * Replaces the whole list of rivals with each message, and turns the remaining time into a fixed
 * point in time.
 */
#include "UserData/RZPVPRivalUserData.h"

#include "Protocol/ReadyToPVPResponse.h"
#include "Utils/Time.h"

void RZPVPRivalUserData::putDataWithMessage(const RZ::ReadyToPVPResponse& response) {
    PVPType = response.pvpType;
    deadline = deadlineMillis(response.remainingTime);
    isNext = response.isNext;
    rivalDatas = RZ::makeRecords<RZRivalUserData>(response.fightAgainstUnits);
}
