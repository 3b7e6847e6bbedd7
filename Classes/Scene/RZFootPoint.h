#pragma once

#include "Data/WorldTables.h"
#include "Scene/RZFootPointInfo.h"
#include "Utils/Numbers.h"

#include <vector>

namespace RZ {

/// A point of an adventure map's road, to which a die may bring the player. The road owns it; how it looks is the
/// board's part.
struct RZFootPoint {
    /// One that the map has an object for.
    explicit RZFootPoint(const RZFootPointInfo& info);
    /// One on the way between two of those.
    RZFootPoint(engine::Point tile, int direction) : tileCoord(tile), directions{direction} {}

    engine::Point tileCoord;
    RZFootPointRoadType roadType = RZFootPointRoadType::Way;
    std::vector<int> directions;
    std::vector<RZFootPoint*> links;      // where it leads
    std::vector<RZFootPoint*> prePoints;  // what leads here
    int eventId = 0;
    int taskId = 0;

    const RZZoneMapMonstersInfoData* monsters = nullptr;  // who waits here, or what; null for nothing
    bool isMissionPoint = false;

    bool isVisit = false;       // the player has stood here
    bool isEnable = true;       // he can still get here
    bool isLeftBehind = false;  // what waits here will do so in vain
    bool isEmpty = false;       // he has met it

    /// The number by which the server knows it.
    int getIndex() const { return packTileCoord(tileCoord); }
    /// A road that reaches it ends here.
    bool isTurn() const { return roadType != RZFootPointRoadType::Way; }
    bool isForkRoad() const { return links.size() > 1; }
    bool isRoadMerge() const { return prePoints.size() > 1; }
    /// Nobody walks past it, whatever the die says.
    bool isStop() const;

    /// Nothing when there is no such group.
    void setMonsterGroupID(int group);
    /// With `unlessReached`, a point that some open point leads to stays open.
    void disablePoint(bool unlessReached);
};

}  // namespace RZ
