/*
 * Turns the server's letters into records, sorted by type so that cards and items come before
 * fight reports. The type also decides whether a table row is looked up, so it has to be known
 * before the id is applied.
 */
#include "UserData/RZNoticeUserData.h"

#include "Data/ThingKind.h"
#include "Data/Tips.h"
#include "Protocol/LoadGameNoticeDataResponse.h"
#include "Utils/Text.h"

namespace {

// The letter's own text wins over the tip. A tip is filled in only if there are at least two
// numbers, and further ones are ignored: "5;8;9" uses 5 and 8.
std::string contentOf(const RZ::NoticeUnit& unit) {
    if (!unit.noteContent.empty() || unit.tipId <= 0) return unit.noteContent;
    const std::string text = getLanguageText(unit.tipId);
    const auto numbers = splitToNumbers(unit.tipsParam, ';');
    return numbers.size() < 2 ? text : fillFormat(text, numbers[0], numbers[1]);
}

}  // namespace

// For a report, the lookup of a card or item is skipped.
void RZNoticeUserData::putData() {
    if (type <= ThingKind::Item) ThingUserData::putData();
}

void RZNoticeUserData::putDataWithUnit(const RZ::NoticeUnit& unit) {
    type = unit.itemType;  // set first, since it decides which table contains the row
    initWithIDC(unit.itemCfgID);
    guid = unit.guid;
    name = unit.targetName;
    count = unit.itemCount;
    place = unit.noticetype;
    content = contentOf(unit);
    isRead = unit.isRead;
    isLifetime = unit.isLifetime;
    lifetime = unit.lifetime;
    isAvenge = unit.isAvenge;
    avengeId = unit.avengeId;
    avengeResourID = unit.avengeResourId;
    avengeLevel = unit.avengeLevel;
}

RZ::Records<RZNoticeUserData> RZNoticeUserData::putDatasWithMessage(const RZ::LoadGameNoticeDataResponse& response) {
    auto notices = RZ::makeRecords<RZNoticeUserData>(response.noticeUnits);
    RZ::sortInVector(notices, &sortItemtypeComp);
    return notices;
}
