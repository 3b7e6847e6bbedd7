#pragma once

#include "Protocol/MonsterPointData.h"
#include "Protocol/UploadMapInfoRequest.h"
#include "Scene/RZFootPoint.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace RZ {

/// The road of an adventure map, and which parts of it the player can still reach. Owned by the map's page.
class RZGameBattleMapInfo {
public:
    /// Distance between neighbouring points, in tiles.
    static constexpr int kStep = 3;

    /// `mapSize`: columns and rows of the map.
    RZGameBattleMapInfo(const std::vector<RZFootPointInfo>& objects, engine::Size mapSize);

    // Null if the map has no such point.
    RZFootPoint* getStartFootPoint() const { return startFootPoint_; }
    RZFootPoint* getEndFootPoint() const { return endFootPoint_; }
    /// Finds a point by the server's index, or null.
    RZFootPoint* getFootPoint(int index) const;
    /// All points. Where two roads cross between their ends, each road has a point of its own on the same tile.
    const std::vector<std::unique_ptr<RZFootPoint>>& getAllFootPoints() const { return footPoints_; }

    void setMapMonsterData(const std::vector<MonsterPointData>& monsters);
    void setMissionPoints(const std::vector<int>& indices);

    // --- These functions keep track of which parts of the road the player can still reach. A road that he can't reach
    // any more is closed up to the point where an open road joins it.
    /// Call this when the player has come back to the map, or was moved, and now stands at `location`.
    void resumeAt(RZFootPoint& location);
    /// Closes the road from the start to `point`. `target`, where the player stands, stays open. Without it, `point`
    /// closes, too; no screen uses that yet. Then call `disableForkPoints`.
    void disableFootPointToStartPoint(RZFootPoint& point, const RZFootPoint* target = nullptr);
    /// Closes the roads that branch off before `point`.
    void disableForkPoints();
    /// Call this when the player goes from `location` to `next`. Closes the other roads from `location`.
    void choose(RZFootPoint& location, const RZFootPoint& next);
    /// Opens all roads from `location` again. Call this when the player's move was cancelled, or when the server has
    /// moved him to `location`.
    void reopen(RZFootPoint& location);

private:
    using Path = std::vector<const RZFootPoint*>;

    RZFootPoint& add(std::unique_ptr<RZFootPoint> point);
    void createPath(RZFootPoint& from, int direction, const std::map<int, RZFootPoint*>& objects);
    bool isValidTileCoord(engine::Point tile) const;

    void disableFootPointToStartPoint(RZFootPoint& point, const RZFootPoint* target, Path& path);
    void disableOtheRoads(RZFootPoint& point, Path& path);

    engine::Size mapSize_;
    std::vector<std::unique_ptr<RZFootPoint>> footPoints_;
    std::map<int, RZFootPoint*> byIndex_;
    RZFootPoint* startFootPoint_ = nullptr;
    RZFootPoint* endFootPoint_ = nullptr;

    // Used while roads are being closed:
    std::vector<RZFootPoint*> forksBehind_;
    const RZFootPoint* protectedFootPoint_ = nullptr;
};

/// The request that sends the road to the server.
UploadMapInfoRequest uploadMapInfo(const std::vector<RZFootPointInfo>& objects);

}  // namespace RZ
