/*
 * Builds the road as a graph of points linked in both directions, and tracks through `isEnable`
 * which of them the player can still reach. The constructor creates the points of the map's file
 * first and then fills the stretches between them. `resumeAt` walks back from the player's point,
 * closes what lies behind him and collects the forks there, whose other roads are closed
 * afterwards. `choose` closes the roads not taken at a fork, and `reopen` opens everything ahead
 * again.
 */
#include "Scene/RZGameBattleMapInfo.h"

#include "engine/base/Log.h"

#include <algorithm>

namespace RZ {

namespace {

/// Marks a point as visited while the search continues from there, since a road can be a ring.
class Visit {
public:
    // `isNew_` is determined before the point is pushed; the other way round, the point would
    // always find itself.
    Visit(std::vector<const RZFootPoint*>& path, const RZFootPoint& point)
        : path_(path), isNew_(std::ranges::find(path, &point) == path.end()) {
        path_.push_back(&point);
    }
    // Since each point is removed on return, the path holds just the current chain, and a point
    // can be reached again by another branch.
    ~Visit() { path_.pop_back(); }
    Visit(const Visit&) = delete;
    bool isNew() const { return isNew_; }

private:
    std::vector<const RZFootPoint*>& path_;
    bool isNew_;
};

}  // namespace

RZGameBattleMapInfo::RZGameBattleMapInfo(const std::vector<RZFootPointInfo>& objects, engine::Size mapSize)
    : mapSize_(mapSize) {
    for (const RZFootPointInfo& info : objects) {
        RZFootPoint& point = add(std::make_unique<RZFootPoint>(info));
        if (info.type == RZFootPointRoadType::Start) startFootPoint_ = &point;
        if (info.type == RZFootPointRoadType::End) endFootPoint_ = &point;
    }
    // Copied before `createPath` adds points, since roads only meet at the points that the map's file contains.
    const std::map<int, RZFootPoint*> shared = byIndex_;
    for (std::size_t i = 0; i < objects.size(); ++i) {
        // The first loop added one point per object, in order, so index i fits both lists. Points
        // from `createPath` are appended behind them.
        RZFootPoint& point = *footPoints_[i];
        for (const int direction : point.directions) createPath(point, direction, shared);
    }
}

RZFootPoint& RZGameBattleMapInfo::add(std::unique_ptr<RZFootPoint> point) {
    RZFootPoint& added = *footPoints_.emplace_back(std::move(point));
    // Where two roads cross between objects, two points share a tile. The first one keeps the
    // index, and `getFootPoint` finds only that one.
    byIndex_.try_emplace(added.getIndex(), &added);
    return added;
}

bool RZGameBattleMapInfo::isValidTileCoord(engine::Point tile) const {
    return tile.x >= 0 && tile.x < mapSize_.width && tile.y >= 0 && tile.y < mapSize_.height;
}

void RZGameBattleMapInfo::createPath(RZFootPoint& start, int direction, const std::map<int, RZFootPoint*>& objects) {
    // A road runs straight in one direction until it meets a turn. The start is usually a turn
    // itself, so it is let through explicitly.
    for (RZFootPoint* from = &start; from == &start || !from->isTurn();) {
        const auto tile = stepTileCoord(from->tileCoord, direction, kStep);
        if (!tile || !isValidTileCoord(*tile)) {
            engine::log("A road leaves the map at (%.0f, %.0f)", from->tileCoord.x, from->tileCoord.y);
            return;
        }
        const auto object = objects.find(packTileCoord(*tile));
        RZFootPoint& next =
            object != objects.end() ? *object->second : add(std::make_unique<RZFootPoint>(*tile, direction));
        from->links.push_back(&next);
        next.prePoints.push_back(from);
        from = &next;
    }
}

RZFootPoint* RZGameBattleMapInfo::getFootPoint(int index) const {
    const auto found = byIndex_.find(index);
    return found == byIndex_.end() ? nullptr : found->second;
}

void RZGameBattleMapInfo::setMapMonsterData(const std::vector<MonsterPointData>& monsters) {
    for (const MonsterPointData& each : monsters) {
        RZFootPoint* point = getFootPoint(each.point);
        if (!point) continue;
        // A group of 0, or one missing from the tables, keeps the point's earlier monsters, but
        // the point still counts as not met.
        point->setMonsterGroupID(each.monsterGroupdID);
        point->isEmpty = false;
    }
}

void RZGameBattleMapInfo::setMissionPoints(const std::vector<int>& indices) {
    for (const auto& point : footPoints_) point->isMissionPoint = false;
    for (const int index : indices) {
        if (RZFootPoint* point = getFootPoint(index)) point->isMissionPoint = true;
    }
}

void RZGameBattleMapInfo::resumeAt(RZFootPoint& location) {
    for (const auto& point : footPoints_) {
        // All points are opened first, because the walk back stops at closed ones.
        point->isEnable = true;
        point->isVisit = point->isLeftBehind = false;
    }
    if (&location == startFootPoint_) return;
    disableFootPointToStartPoint(location, &location);
    disableForkPoints();
}

void RZGameBattleMapInfo::disableFootPointToStartPoint(RZFootPoint& point, const RZFootPoint* target) {
    Path path;
    disableFootPointToStartPoint(point, target, path);
}

void RZGameBattleMapInfo::disableForkPoints() {
    Path path;
    for (RZFootPoint* fork : std::exchange(forksBehind_, {})) {
        // The walk back may have closed the fork, and `disableOtheRoads` returns at once on a
        // closed point. The road that the player took isn't closed further, since its points are
        // closed already or protected.
        fork->isEnable = true;
        disableOtheRoads(*fork, path);
    }
    protectedFootPoint_ = nullptr;
}

void RZGameBattleMapInfo::disableFootPointToStartPoint(RZFootPoint& point, const RZFootPoint* target, Path& path) {
    const Visit visit(path, point);
    if (!point.isEnable || !visit.isNew()) return;
    const bool isTarget = &point == target;
    if (isTarget || std::ranges::count(point.links, target) > 0) {
        // The player stands on this point, or on the point after it.
        point.isEmpty = true;
        // The walk visits the target first, so a point before it that isn't a fork takes over the
        // protection. A fork can't be protected, or its other roads would stay open.
        if (isTarget || !point.isForkRoad()) protectedFootPoint_ = &point;
    } else {
        point.disablePoint(false);
    }
    point.isVisit = true;
    // The walk only goes backwards, so the other roads of this fork are left for
    // `disableForkPoints`.
    if (!isTarget && point.isForkRoad()) forksBehind_.push_back(&point);
    for (RZFootPoint* before : point.prePoints) disableFootPointToStartPoint(*before, target, path);
}

void RZGameBattleMapInfo::choose(RZFootPoint& location, const RZFootPoint& next) {
    // A road stays open if an open point leads to it. So the player's own point counts as closed while the other roads
    // are closed.
    location.isEnable = false;
    Path path;
    for (RZFootPoint* other : location.links) {
        if (other != &next) disableOtheRoads(*other, path);
    }
    location.isEnable = true;
}

void RZGameBattleMapInfo::reopen(RZFootPoint& location) {
    std::vector<RZFootPoint*> ahead{&location};
    // The list grows while it is read, which covers everything ahead; the search in it ends the
    // walk on a ring.
    for (std::size_t i = 0; i < ahead.size(); ++i) {
        ahead[i]->isEnable = true;
        ahead[i]->isLeftBehind = false;
        for (RZFootPoint* next : ahead[i]->links) {
            if (std::ranges::find(ahead, next) == ahead.end()) ahead.push_back(next);
        }
    }
}

void RZGameBattleMapInfo::disableOtheRoads(RZFootPoint& point, Path& path) {
    const Visit visit(path, point);
    if (!point.isEnable || &point == protectedFootPoint_ || !visit.isNew()) return;
    // After a junction, the road stays open as long as one of the roads that lead to the junction is open.
    if (point.isRoadMerge() && std::ranges::any_of(point.prePoints, &RZFootPoint::isEnable)) return;
    point.disablePoint(true);
    for (RZFootPoint* next : point.links) disableOtheRoads(*next, path);
}

UploadMapInfoRequest uploadMapInfo(const std::vector<RZFootPointInfo>& objects) {
    UploadMapInfoRequest request;
    for (const RZFootPointInfo& each : objects) {
        // The same packing as `RZFootPoint::getIndex`, so points and monsters are sent under the
        // indices that the map uses.
        const int index = packTileCoord(each.tileCoord);
        UploadPointData& point = request.points.emplace_back();
        point.index = index;
        point.type = static_cast<std::uint8_t>(each.type);
        point.directions.assign(each.directions.begin(), each.directions.end());
        if (each.monsterGroupID > 0) request.monsterPoints.push_back({index, each.monsterGroupID});
    }
    return request;
}

}  // namespace RZ
