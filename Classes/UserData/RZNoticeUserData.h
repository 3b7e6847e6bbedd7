#pragma once

#include "UserData/ThingUserData.h"
#include "Utils/SecondsLeft.h"

#include <string>

namespace RZ {
struct LoadGameNoticeDataResponse;
struct NoticeUnit;
}  // namespace RZ

/// A letter in the player's mail. If its `type` is 1 or 2, it contains a card or an item. If its type is higher, it
/// reports a fight in which the player `name` was the opponent.
class RZNoticeUserData : public ThingUserData<RZNoticeUserData> {
public:
    int count = 0;
    int place = 0;  // the tab that shows the letter, 1 to 3
    std::string content;
    bool isRead = false;
    bool isLifetime = false;  // the letter expires after `lifetime`
    SecondsLeft lifetime;

    // For reports:
    bool isAvenge = false;  // the player may fight back
    std::string avengeId;
    int avengeResourID = 0;  // id of the opponent's card
    int avengeLevel = 0;

    void putData() override;
    void putDataWithUnit(const RZ::NoticeUnit& unit);

    static RZ::Records<RZNoticeUserData> putDatasWithMessage(const RZ::LoadGameNoticeDataResponse& response);

    static bool sortItemtypeComp(const RZNoticeUserData* a, const RZNoticeUserData* b) { return a->type < b->type; }
};
