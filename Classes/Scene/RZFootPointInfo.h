#pragma once

#include "engine/base/Geometry.h"

#include <optional>
#include <string_view>
#include <vector>

namespace RZ {

/// What a map says of a point of its road.
enum class RZFootPointRoadType { Way = 0, Start = 1, End = 2, Fork = 3, Merge = 4, Point = 5, Boss = 6 };

/// Nothing for an object that is no point of the road.
std::optional<RZFootPointRoadType> getFootPointType(std::string_view objectName);

/// A point of the road as its map has it. Between these lie others, which the road finds by itself.
struct RZFootPointInfo {
    engine::Point tileCoord;
    RZFootPointRoadType type = RZFootPointRoadType::Point;
    std::vector<int> directions;  // in which roads leave it
    int monsterGroupID = 0;       // who always waits there; 0 for nobody
    int eventId = 0;
    int taskId = 0;
};

// --- The directions of the map and of its messages, 0 to 7. Roads use the last four, along the tiles' axes.
enum RZBattleMapDirectionType {
    kDirectionSouthWest = 4,
    kDirectionNorthWest,
    kDirectionSouthEast,
    kDirectionNorthEast
};

/// Nothing for a direction that there isn't.
std::optional<engine::Point> stepTileCoord(engine::Point tile, int direction, int distance);
/// From one tile to another; -1 to itself.
int calcDirectionFromTileCoord(engine::Point from, engine::Point to);

}  // namespace RZ
