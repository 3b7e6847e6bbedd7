#pragma once

#include "Scene/RZGameBattleMapInfo.h"
#include "engine/tiles/TileMap.h"

#include <string>
#include <vector>

/// The ground of an adventure map, with all that stands on it, and the part of it that the window shows. Tiles count as
/// the map's file counts them; places are those on the tile map.
class MapBoard : public engine::Node {
public:
    /// Null when there is no such map. `file` lies among the tile maps.
    static MapBoard* create(const std::string& file) { return engine::createObject<MapBoard>(file); }
    bool init(const std::string& file);

    /// The points of the road that the map has objects for.
    const std::vector<RZ::RZFootPointInfo>& getFootPointInfos() const { return footPointInfos_; }
    /// In tiles.
    engine::Size getMapSize() const { return tileMap_->getMapSize(); }
    /// In points of the map's file.
    engine::Size getTileSize() const { return tileMap_->getTileSize(); }
    /// The middle of a tile. Outside the map, that of the nearest one.
    engine::Point positionForTileCoord(engine::Point tile) const;

    /// Shows the road, and keeps to how it changes.
    void addRoad(const RZ::RZGameBattleMapInfo& road);

    // --- What stands on the map, from the ground up.
    enum Level { kFootPoints = 96, kMonsters, kWalker, kBuildings, kClouds };
    void addChildToMap(engine::Node* thing, Level level) { tileMap_->addChild(thing, level); }

    // --- The camera. It never shows what lies beyond the map.
    void setMapCenter(engine::Point tile);
    /// Goes there in so many frames, of which a second has sixty, however long the real ones take.
    void updateMapCenterFromUnitTileCoord(engine::Point tile, int frames);
    void update(float elapsed) override;

private:
    void addObject(const engine::Value& object);
    void addDecoration(const std::string& frame, engine::Point tile);
    void addFootPoint(const RZ::RZFootPoint& point);
    void addMonsters(const RZ::RZFootPoint& point);
    void initMapPosition();
    engine::Point positionToCenter(engine::Point tile) const;
    void setMapCenterPosition(engine::Point position);

    engine::Ref<engine::TileMap> tileMap_;
    std::vector<RZ::RZFootPointInfo> footPointInfos_;
    int decorationLevel_ = 0;
    engine::Point lowest_, highest_;  ///< where the tile map may stand
    engine::Point step_;              ///< of the camera, in a frame
    float framesLeft_ = 0;
};
