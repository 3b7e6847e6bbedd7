/*
 * Copies the result of a fight into the record, with a newly created rival and a fresh list of
 * rewards.
 */
#include "UserData/RZRivalResultUserData.h"

#include "Protocol/PVPFightResultResponse.h"
#include "UserData/Reward.h"

void RZRivalResultUserData::putDataWithMessage(const RZ::PVPFightResultResponse& response) {
    pvpType = response.pvpType;
    rivalData = RZRivalUserData::create();
    rivalData->putDataWithUnit(response.fightAgainstUnit);
    isWin = response.isWin;
    number = response.number;
    diffToTakeAward = response.diffToTakeAward;
    avengeId = response.avengeId;
    winAssessment = response.winAssessment;
    fightMapId = response.fightMapId;
    // Without this, a second message would append its rewards to the old ones.
    itemDatas.clear();
    for (const auto& unit : response.awardUnits) {
        // Awards for which makeReward returns null are left out, so the list can be shorter than
        // the server's.
        if (auto reward = makeReward(unit)) itemDatas.push_back(std::move(reward));
    }
}
