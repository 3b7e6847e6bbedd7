#pragma once

#include "UserData/RZRivalUserData.h"

namespace RZ {
struct ReadyToPVPResponse;
}

/// The rivals among whom the player can choose for a fight.
class RZPVPRivalUserData : public RowUserData<RZPVPRivalUserData, RZBaseData> {
public:
    int PVPType = 0;
    // end of the time for the choice, in milliseconds; the time also runs while the page is closed
    std::int64_t deadline = 0;
    bool isNext = false;  // the page opens at once, without the banner that announces the rivals
    RZ::Records<RZRivalUserData> rivalDatas;

    void putDataWithMessage(const RZ::ReadyToPVPResponse& response);
};
