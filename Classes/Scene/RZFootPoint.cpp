/*
 * Sets up a point of the road and decides whether the player must stop there and whether he can
 * still reach it.
 */
#include "Scene/RZFootPoint.h"

#include "Data/RZDataCache.h"

#include <algorithm>

namespace RZ {

// A task takes the place of the event: with taskId 7 and eventId 3, `eventId` becomes 7.
RZFootPoint::RZFootPoint(const RZFootPointInfo& info)
    : tileCoord(info.tileCoord),
      roadType(info.type),
      directions(info.directions),
      eventId(info.taskId > 0 ? info.taskId : info.eventId),
      taskId(info.taskId) {
    setMonsterGroupID(info.monsterGroupID);
}

bool RZFootPoint::isStop() const {
    return isForkRoad() || monsters || roadType == RZFootPointRoadType::End || eventId != 0 || taskId != 0 ||
           isMissionPoint;
}

void RZFootPoint::setMonsterGroupID(int group) {
    if (group <= 0) return;
    if (const auto* row = RZDataCache::sharedRZDataCache()->row<RZZoneMapMonstersInfoData>(group)) monsters = row;
}

void RZFootPoint::disablePoint(bool unlessReached) {
    isLeftBehind = true;
    // One open predecessor is enough to stay reachable; `isLeftBehind` is set regardless.
    if (unlessReached && std::ranges::any_of(prePoints, &RZFootPoint::isEnable)) return;
    isEnable = false;
}

}  // namespace RZ
