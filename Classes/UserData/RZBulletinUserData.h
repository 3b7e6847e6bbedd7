#pragma once

#include "UserData/RZBaseUserData.h"

#include <cstdint>
#include <string>

namespace RZ {
struct BulletinResponse;
}

/// News that scroll over the screens.
class RZBulletinUserData : public RowUserData<RZBulletinUserData, RZBaseData> {
public:
    std::string description;
    int level = 0;              // how urgent: 2 is shown at once, and 3 is one of the hints that take turns
    std::int64_t lifeTime = 0;  // the clock's milliseconds when it came
    bool isShow = false;        // the player has seen it pass

    void putDataWithMessage(const RZ::BulletinResponse& response);
};
