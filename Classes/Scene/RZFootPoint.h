#pragma once

#include "Data/WorldTables.h"
#include "Scene/RZFootPointInfo.h"
#include "Utils/Numbers.h"

#include <vector>

namespace RZ {

/// A point of an adventure map's road, on which the player can stop. Owned by the road; MapBoard draws it.
struct RZFootPoint {
    /// A point that the map's file contains as an object.
    explicit RZFootPoint(const RZFootPointInfo& info);
    /// A point between two points that the map's file contains.
    RZFootPoint(engine::Point tile, int direction) : tileCoord(tile), directions{direction} {}

    engine::Point tileCoord;
    RZFootPointRoadType roadType = RZFootPointRoadType::Way;
    std::vector<int> directions;
    std::vector<RZFootPoint*> links;      // the next points on the road
    std::vector<RZFootPoint*> prePoints;  // the points from which a road leads here
    int eventId = 0;
    int taskId = 0;

    const RZZoneMapMonstersInfoData* monsters = nullptr;  // the monsters or items that wait here; null for none
    bool isMissionPoint = false;

    bool isVisit = false;       // the player has stood here, or may have passed by before he came back to the map
    bool isEnable = true;       // the player can still get here
    bool isLeftBehind = false;  // the player has passed by, and won't meet what waits here
    bool isEmpty = false;       // the player has met what waited here

    /// The server's index of this point.
    int getIndex() const { return packTileCoord(tileCoord); }
    /// Whether `createPath` ends a road at this point. True for all points except those of type Way.
    bool isTurn() const { return roadType != RZFootPointRoadType::Way; }
    bool isForkRoad() const { return links.size() > 1; }
    bool isRoadMerge() const { return prePoints.size() > 1; }
    /// Whether the player always stops here, even if the die would take him further.
    bool isStop() const;

    /// Sets the monsters that wait here. Does nothing if the tables don't contain this group.
    void setMonsterGroupID(int group);
    /// Marks the point as left behind, and as unreachable (`isEnable` becomes false). With `unlessReached`, it stays
    /// reachable if another reachable point leads to it.
    void disablePoint(bool unlessReached);
};

}  // namespace RZ
