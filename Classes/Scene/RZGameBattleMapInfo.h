#pragma once

#include "Protocol/MonsterPointData.h"
#include "Protocol/UploadMapInfoRequest.h"
#include "Scene/RZFootPoint.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace RZ {

/// The road of an adventure map, and how far the player can still get on it. The map's page owns it.
class RZGameBattleMapInfo {
public:
    /// How many tiles lie between two points that follow each other.
    static constexpr int kStep = 3;

    /// Of a map that is as large as this, in tiles.
    RZGameBattleMapInfo(const std::vector<RZFootPointInfo>& objects, engine::Size mapSize);

    // Null for a map that has none.
    RZFootPoint* getStartFootPoint() const { return startFootPoint_; }
    RZFootPoint* getEndFootPoint() const { return endFootPoint_; }
    /// By its number. Null for none.
    RZFootPoint* getFootPoint(int index) const;
    /// By their tiles. Where two roads cross between their ends, each has a point of its own.
    const std::vector<std::unique_ptr<RZFootPoint>>& getAllFootPoints() const { return footPoints_; }

    void setMapMonsterData(const std::vector<MonsterPointData>& monsters);
    void setMissionPoints(const std::vector<int>& indices);

    // --- What the player has left behind is closed, up to where an open road joins it.
    /// He comes back to the map, or is put elsewhere on it, and stands here.
    void resumeAt(RZFootPoint& location);
    /// He goes on from here to one of the points that follow.
    void choose(RZFootPoint& location, const RZFootPoint& next);
    /// He is back here, whatever he had chosen, and all ways from here are open again.
    void reopen(RZFootPoint& location);

private:
    using Path = std::vector<const RZFootPoint*>;

    RZFootPoint& add(std::unique_ptr<RZFootPoint> point);
    void createPath(RZFootPoint& from, int direction, const std::map<int, RZFootPoint*>& objects);
    bool isValidTileCoord(engine::Point tile) const;

    void disableFootPointToStartPoint(RZFootPoint& point, const RZFootPoint& target, Path& path);
    void disableOtheRoads(RZFootPoint& point, Path& path);

    engine::Size mapSize_;
    std::vector<std::unique_ptr<RZFootPoint>> footPoints_;
    std::map<int, RZFootPoint*> byIndex_;
    RZFootPoint* startFootPoint_ = nullptr;
    RZFootPoint* endFootPoint_ = nullptr;

    // While the roads behind the player close:
    std::vector<RZFootPoint*> forksBehind_;
    const RZFootPoint* protectedFootPoint_ = nullptr;
};

/// Tells the server how the road runs.
UploadMapInfoRequest uploadMapInfo(const std::vector<RZFootPointInfo>& objects);

}  // namespace RZ
