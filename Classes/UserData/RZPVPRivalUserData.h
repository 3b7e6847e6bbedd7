#pragma once

#include "UserData/RZRivalUserData.h"

namespace RZ {
struct ReadyToPVPResponse;
}

/// The players among whom the player chooses for one fight.
class RZPVPRivalUserData : public RowUserData<RZPVPRivalUserData, RZBaseData> {
public:
    int PVPType = 0;
    std::int64_t deadline = 0;  // until when he may choose, in milliseconds: the server waits for no page
    bool isNext = false;        // comes without the banner that announces it
    RZ::Records<RZRivalUserData> rivalDatas;

    void putDataWithMessage(const RZ::ReadyToPVPResponse& response);
};
