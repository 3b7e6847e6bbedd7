/*
 * Pairs the server's entries with table rows by their position in the list.
 */
#include "UserData/RZLevelAwardsUserData.h"

#include "Protocol/LevelAwardViewResponse.h"
#include "engine/base/Log.h"

RZ::Records<RZLevelAwardsUserData> RZLevelAwardsUserData::putDatasWithMessage(
    const RZ::LevelAwardViewResponse& response) {
    RZ::Records<RZLevelAwardsUserData> awards;
    if (response.awardTypeUnits.isCutShort) {
        engine::log("error!!!!!!!!    数量不符");
        return awards;
    }
    for (const RZ::AwardTypeUnit& unit : response.awardTypeUnits) {
        const auto award = createWithIDC(static_cast<int>(awards.size()) + 1);
        // The status counts only if the entry's type is the number of its row; otherwise it stays
        // 0.
        if (unit.type == award->resIDC) award->status = unit.statue;
        awards.push_back(award);
    }
    return awards;
}
