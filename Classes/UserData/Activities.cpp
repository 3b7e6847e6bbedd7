/*
 * Keeps the state of the timed events current from the server's messages. The list message
 * replaces the activity records, while the start and end messages only switch the status of a
 * record that is already there. The gollum and meal messages set plain counters and a state, and
 * their result messages change these only on success. All handlers write to the one object behind
 * `activities()`.
 */
#include "UserData/Activities.h"

#include "Protocol/ActivityEndResponse.h"
#include "Protocol/ActivityStartResponse.h"
#include "Protocol/ActivityStatusResponse.h"
#include "Protocol/EatChickenResponse.h"
#include "Protocol/EatChickenViewResponse.h"
#include "Protocol/GollumAwardRecResponse.h"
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
    // Start and end messages later change a status without sorting again, so the order stays as it
    // was at loading.
    sortInVector(activities().activityDatas, &RZActivityUserData::sortOrder);
}

void setStatus(int id, int status) {
    // An id without a record is ignored: only the list message creates records.
    if (auto* activity = findByIDC(activities().activityDatas, id)) activity->status = status;
}

void startActivity(const ActivityStartResponse& response) {
    setStatus(response.actId, 1);
}

void endActivity(const ActivityEndResponse& response) {
    setStatus(response.actId, 0);
}

void countGollum(const GollumAwardRecResponse& response) {
    enum { ForGold = 1, ForUnionDollers };
    if (!response.isSuccess) return;
    // Any type other than 1 and 2 counts as a free strike. For example, type 2 with 4 times sets
    // gollumUnionTimes to 4 and leaves the other two alone.
    int& left = response.gollumType == ForUnionDollers ? activities().gollumUnionTimes
                : response.gollumType == ForGold       ? activities().gollumGoldTimes
                                                       : activities().gollumFreeTimes;
    left = response.times;
}

void viewMeal(const EatChickenViewResponse& response) {
    activities().eatChickenViewStatus = response.state;
}

void eatMeal(const EatChickenResponse& response) {
    constexpr int kEaten = 2;
    if (response.isSuccess) activities().eatChickenViewStatus = kEaten;
}

void updateGollum(const GollumAwardViewResponse& response) {
    activities().gollumFreeTimes = response.freeTimes;
    activities().gollumGoldTimes = response.goldTimes;
    activities().gollumUnionTimes = response.unionTimes;
}

}  // namespace

Filing fileActivities() {
    return {on(loadActivities), on(startActivity), on(endActivity), on(updateGollum),
            on(countGollum),    on(viewMeal),      on(eatMeal)};
}

}  // namespace RZ
