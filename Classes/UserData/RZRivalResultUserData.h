#pragma once

#include "UserData/RZRivalUserData.h"

#include <string>

namespace RZ {
struct PVPFightResultResponse;
}

/// The result of a fight against another player.
class RZRivalResultUserData : public RowUserData<RZRivalResultUserData, RZBaseData> {
public:
    int pvpType = 0;
    engine::Ref<RZRivalUserData> rivalData;
    bool isWin = true;
    int number = 0;  // wins in a row
    int diffToTakeAward = 0;
    RZ::Records<RZBaseUserData> itemDatas;  // the rewards: items and cards

    // For a revenge:
    std::string avengeId;
    int winAssessment = 0;  // how clearly the rival has won; 2: barely
    int fightMapId = 0;

    void putDataWithMessage(const RZ::PVPFightResultResponse& response);
};
