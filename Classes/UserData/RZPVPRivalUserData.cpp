#include "UserData/RZPVPRivalUserData.h"

#include "Protocol/ReadyToPVPResponse.h"
#include "Utils/Time.h"

#include <algorithm>

void RZPVPRivalUserData::putDataWithMessage(const RZ::ReadyToPVPResponse& response) {
    PVPType = response.pvpType;
    deadline = deadlineMillis(response.remainingTime);
    isNext = response.isNext;
    rivalDatas = RZ::makeRecords<RZRivalUserData>(response.fightAgainstUnits);
}

bool RZPVPRivalUserData::isRepeatedBy(const RZPVPRivalUserData& next) const {
    constexpr int kAtOnce = 1000;  // milliseconds
    const auto guidOf = [](const auto& rival) { return rival->guid; };
    return PVPType == next.PVPType && next.deadline - deadline < kAtOnce &&
           std::ranges::equal(rivalDatas, next.rivalDatas, {}, guidOf, guidOf);
}
