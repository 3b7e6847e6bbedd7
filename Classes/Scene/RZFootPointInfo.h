#pragma once

#include "engine/base/Geometry.h"

#include <optional>
#include <string_view>
#include <vector>

namespace RZ {

/// The kinds of points on a road, as the server numbers them. The map's file contains names instead, see
/// `getFootPointType`. The points that RZGameBattleMapInfo adds are of type Way.
enum class RZFootPointRoadType { Way = 0, Start = 1, End = 2, Fork = 3, Merge = 4, Point = 5, Boss = 6 };

/// Empty if the object isn't a point of the road.
std::optional<RZFootPointRoadType> getFootPointType(std::string_view objectName);

/// A point of the road in the map's file. RZGameBattleMapInfo adds the points between them.
struct RZFootPointInfo {
    engine::Point tileCoord;
    RZFootPointRoadType type = RZFootPointRoadType::Point;
    std::vector<int> directions;  // directions of the roads that start here
    int monsterGroupID = 0;       // the monsters that always wait there; 0 for none
    int eventId = 0;
    int taskId = 0;
};

// --- Directions on the map and in its messages, from 0 to 7. Roads only use the last four, along the tiles' axes.
enum RZBattleMapDirectionType {
    kDirectionSouthWest = 4,
    kDirectionNorthWest,
    kDirectionSouthEast,
    kDirectionNorthEast
};

/// The tile at this distance from `tile`. Empty for an invalid direction.
std::optional<engine::Point> stepTileCoord(engine::Point tile, int direction, int distance);
/// The direction from one tile to another; -1 if they are the same.
int calcDirectionFromTileCoord(engine::Point from, engine::Point to);

}  // namespace RZ
