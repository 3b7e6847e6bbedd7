#pragma once

#include "UserData/RZBaseUserData.h"

#include <cstdint>
#include <string>

namespace RZ {
struct BulletinResponse;
}

/// A text that scrolls across the screen.
class RZBulletinUserData : public RowUserData<RZBulletinUserData, RZBaseData> {
public:
    std::string description;
    int level = 0;              // 0 and 1: expires after 7 or 36 seconds; 2: also opens as a dialog at once; 3: a hint
    std::int64_t lifeTime = 0;  // when it arrived, in milliseconds
    bool isShow = false;        // the player has seen it

    void putDataWithMessage(const RZ::BulletinResponse& response);
};
