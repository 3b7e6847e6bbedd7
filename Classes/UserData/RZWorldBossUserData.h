#pragma once

#include "UserData/RZBaseUserData.h"
#include "Utils/SecondsLeft.h"

#include <string>

namespace RZ {
struct WorldBossViewResponse;
}

/// The world boss, before and during its event.
class RZWorldBossUserData : public RowUserData<RZWorldBossUserData, RZBaseData> {
public:
    int bossLevel = 0;
    SecondsLeft remainTime;     // until it comes
    std::string topThreeNames;  // the best players'
    bool isKilled = false;
    int killedTime = 0;
    std::string killName;  // who did it

    void putDataWithMessage(const RZ::WorldBossViewResponse& response);
};
