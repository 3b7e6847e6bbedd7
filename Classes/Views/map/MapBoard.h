#pragma once

#include "Scene/RZGameBattleMapInfo.h"
#include "engine/tiles/TileMap.h"

#include <string>
#include <vector>

/// The tile map of an adventure map with everything on it, and the camera. Tiles are numbered as in the map's file;
/// positions are those on the tile map.
class MapBoard : public engine::Node {
public:
    /// Null if the map can't be read. `file` is a name in the folder of tile maps.
    static MapBoard* create(const std::string& file) { return engine::createObject<MapBoard>(file); }
    bool init(const std::string& file);

    /// The points of the road that the file contains.
    const std::vector<RZ::RZFootPointInfo>& getFootPointInfos() const { return footPointInfos_; }
    /// Columns and rows.
    engine::Size getMapSize() const { return tileMap_->getMapSize(); }
    /// In the units of the map's file.
    engine::Size getTileSize() const { return tileMap_->getTileSize(); }
    /// The centre of a tile. For a tile outside the map, the centre of the nearest tile on the map.
    engine::Point positionForTileCoord(engine::Point tile) const;
    /// The tile at a position on a square map, or the nearest one. `position` is in the units of the map's file, before
    /// the map is scaled for the screen. No screen uses it yet: the player chooses his way with buttons.
    engine::Point tileCoordForPosition(engine::Point position) const;

    /// Adds the road, which then follows all changes of `road`.
    void addRoad(const RZ::RZGameBattleMapInfo& road);

    // --- Things on the map, by z-order from the ground up.
    enum Level { kFootPoints = 96, kMonsters, kWalker, kBuildings, kClouds };
    void addChildToMap(engine::Node* thing, Level level) { tileMap_->addChild(thing, level); }

    // --- The camera, which never shows anything beyond the map.
    void setMapCenter(engine::Point tile);
    /// Moves the camera there within this many frames of 1/60 s, whatever the real frame rate is.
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
    engine::Point lowest_, highest_;  ///< limits of the tile map's position
    engine::Point step_;              ///< movement of the tile map in a frame
    float framesLeft_ = 0;
};
