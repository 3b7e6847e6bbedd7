#include "UserData/Activities.h"

#include "Protocol/ActivityStatusResponse.h"
#include "Protocol/GollumAwardViewResponse.h"
#include "UserData/Filing.h"

namespace RZ {

namespace {

void loadActivities(const ActivityStatusResponse& response) {
    activities().activityDatas =
        makeRecords<RZActivityUserData>(response.activityUnitLoops, [](auto& activity, const auto& unit) {
            activity.initWithIDC(unit.actId);
            activity.status = unit.status;
        });
    sortInVector(activities().activityDatas, &RZActivityUserData::sortOrder);
}

void updateGollum(const GollumAwardViewResponse& response) {
    activities().gollumFreeTimes = response.freeTimes;
    activities().gollumGoldTimes = response.goldTimes;
    activities().gollumUnionTimes = response.unionTimes;
}

}  // namespace

Filing fileActivities() {
    return {on(loadActivities), on(updateGollum)};
}

}  // namespace RZ
