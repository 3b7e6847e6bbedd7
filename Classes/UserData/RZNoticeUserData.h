#pragma once

#include "UserData/ThingUserData.h"
#include "Utils/SecondsLeft.h"

#include <string>

namespace RZ {
struct LoadGameNoticeDataResponse;
struct NoticeUnit;
}  // namespace RZ

/// A letter in the player's mail: a card or an item to take out, or, with a type above 2, the report of a fight against
/// another player, whose name it has.
class RZNoticeUserData : public ThingUserData<RZNoticeUserData> {
public:
    int count = 0;
    int place = 0;  // its tab, 1 to 3
    std::string content;
    bool isRead = false;
    bool isLifetime = false;  // it expires
    SecondsLeft lifetime;

    // Of a report.
    bool isAvenge = false;  // the player may fight back
    std::string avengeId;
    int avengeResourID = 0;  // the opponent's card
    int avengeLevel = 0;

    void putData() override;
    void putDataWithUnit(const RZ::NoticeUnit& unit);

    static RZ::Records<RZNoticeUserData> putDatasWithMessage(const RZ::LoadGameNoticeDataResponse& response);

    static bool sortItemtypeComp(const RZNoticeUserData* a, const RZNoticeUserData* b) { return a->type < b->type; }
};
