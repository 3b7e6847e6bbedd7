/*
 * Builds the scene of an adventure map from a tile map and moves it under the window as a camera
 * would. Loading sorts the objects of the map into decorations, which become sprites at once, and
 * points of the road, which are only collected. The caller reads those points, makes a road of
 * them and hands it back to addRoad, whose nodes then follow its state. The camera has no node of
 * its own: it is the position of tileMap_, held between lowest_ and highest_, and update moves it
 * on while framesLeft_ is above 0.
 */
#include "Views/map/MapBoard.h"

#include "Component/Follow.h"
#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/RZDataCache.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "Utils/Text.h"
#include "engine/actions/Composed.h"
#include "engine/base/Log.h"
#include "engine/drawing/Animation.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/scene/Director.h"
#include "engine/tiles/TileLayer.h"

#include <algorithm>
#include <cmath>

using engine::Point;
using engine::Size;
using engine::Sprite;

namespace {

constexpr auto kRipples = "water_small.png";

engine::Action* createRipples() {
    auto* frames = engine::Animation::create({}, 0.2f);
    for (int number = 1; number <= 6; ++number) {
        frames->addSpriteFrame(
            engine::SpriteFrameCache::shared().spriteFrameByName("water_small" + std::to_string(number) + ".png"));
    }
    return engine::RepeatForever::create(engine::Animate::create(frames));
}

/// The tile, or the nearest one on the map.
Point tileWithin(const engine::TileMap& map, float column, float row) {
    // Fractions are dropped before the limits apply. On a map with 10 columns, 3.9 becomes 3, 12.7
    // becomes 9 and -2 becomes 0.
    const auto [columns, rows] = map.getMapSize();
    return {std::clamp(std::trunc(column), 0.0f, columns - 1), std::clamp(std::trunc(row), 0.0f, rows - 1)};
}

/// The tile on which an object of the map stands.
Point tileOf(const engine::Value& object, const engine::TileMap& map) {
    const auto [width, height] = map.getTileSize();
    // Objects count y from the bottom up, so y = 0 gives the last row. Columns are counted in half
    // tile widths. With tiles of 64 x 32 and 20 rows, an object at (96, 128) stands in column 2 *
    // 96 / 64 = 3 and row 20 - 160 / 32 = 15.
    const float x = static_cast<float>(object["x"].asDouble()), y = static_cast<float>(object["y"].asDouble()) + height;
    return tileWithin(map, 2 * x / width, map.getMapSize().height - y / height);
}

/// Null if the group of monsters has no picture.
Sprite* createMonsterSprite(const RZZoneMapMonstersInfoData& group) {
    // The type decides in which table getSign() is looked up: cards for Monster and Boss, items
    // for the other two. Any other type, or an id without a row, leaves the sprite null. Only
    // pictures of cards are scaled down.
    constexpr float kCardScale = 0.4f;
    enum { Monster = 1, Boss, Item, OtherItem };
    auto* tables = RZDataCache::sharedRZDataCache();
    Sprite* sprite = nullptr;
    switch (group.getMonsterType()) {
        case Monster:
        case Boss:
            if (const auto* card = tables->row<RZCardPropInfoData>(group.getSign())) {
                sprite = Sprite::create(getResourcePath("card/" + card->getResName()));
                sprite->setScale(kCardScale);
            }
            break;
        case Item:
        case OtherItem:
            if (const auto* item = tables->row<RZItemInfoData>(group.getSign())) {
                sprite = Sprite::createWithSpriteFrameName(item->getResName());
            }
            break;
    }
    // A point slightly above the bottom edge lies on the centre of the tile, so the picture seems
    // to stand there.
    if (sprite) sprite->setAnchorPoint(0.5f, 0.1f);
    return sprite;
}

}  // namespace

bool MapBoard::init(const std::string& file) {
    tileMap_ = engine::TileMap::create(getResourcePath("tilemaps/" + file));
    if (!tileMap_) return false;
    setContentSize(engine::Director::shared().getWinSize());
    setAnchorPoint(0.5f, 0.5f);
    setIgnoresAnchorForPosition(true);
    addChild(tileMap_.get());
    // Decorations lie just below the water. This level has to be known before the objects are
    // added, since addDecoration uses it.
    if (const auto* water = tileMap_->getLayer("Water")) decorationLevel_ = water->getZOrder() - 1;
    // Lifts the buildings above kWalker, so that the walker passes behind them.
    if (auto* buildings = tileMap_->getLayer("NewBuilding")) buildings->setZOrder(kBuildings);
    initMapPosition();
    for (const engine::Value& object : tileMap_->getObjects("Objects")) addObject(object);
    scheduleUpdate();
    return Node::init();
}

void MapBoard::addObject(const engine::Value& object) {
    const std::string name = object["name"].asText();
    const Point tile = tileOf(object, *tileMap_);
    if (name == "sprite") return addDecoration(object["file"].asText(), tile);
    const auto type = RZ::getFootPointType(name);
    // Names that are no type of foot point are skipped. Only a name that isn't empty is logged, so
    // unnamed objects may stay in the map.
    if (!type) {
        if (!name.empty()) engine::log("The map has an unknown object: %s", name.c_str());
        return;
    }
    footPointInfos_.push_back({.tileCoord = tile,
                               .type = *type,
                               .directions = splitToNumbers(object["dir"].asText(), ','),
                               .monsterGroupID = object["tokenid"].asInt(),
                               .eventId = object["eventid"].asInt(),
                               .taskId = object["taskid"].asInt()});
}

void MapBoard::addDecoration(const std::string& frame, Point tile) {
    auto* decoration = Sprite::createWithSpriteFrameName(frame);
    decoration->setAnchorPoint(0, 0);
    decoration->setPosition(positionForTileCoord(tile));
    if (frame == kRipples) decoration->runAction(createRipples());
    tileMap_->addChild(decoration, decorationLevel_);
}

Point MapBoard::positionForTileCoord(Point tile) const {
    const auto [columns, rows] = tileMap_->getMapSize();
    // Half a tile, scaled for the screen, is the unit of the diamond grid: one column further is
    // half a tile right and down, one row further half a tile left and down. On a 10 x 10 map with
    // half tiles of 32 x 16, tile (0, 0) lies at (320, 304) at the top and (9, 9) at (320, 16) at
    // the bottom.
    const Size half = tileMap_->getTileSize() * (getScaleRatio() / 2);
    const auto [x, y] = tileWithin(*tileMap_, tile.x, tile.y);
    return {(x + rows - y) * half.width, (columns + rows - 1 - x - y) * half.height};
}

Point MapBoard::tileCoordForPosition(Point position) const {
    const auto [columns, rows] = tileMap_->getMapSize();
    const auto [width, height] = tileMap_->getTileSize();
    // The reverse calculation, without the scale. On a 10 x 10 map with tiles of 64 x 32, (320,
    // 304) gives across = 0 and down = 0.5, and dropping the fractions leads to tile (0, 0).
    const float across = position.x / width - columns / 2, down = rows - position.y / height;
    return tileWithin(*tileMap_, down + across, down - across);
}

// --- The road

void MapBoard::addRoad(const RZ::RZGameBattleMapInfo& road) {
    // Tiles further up the screen are drawn first, behind the others.
    std::vector<const RZ::RZFootPoint*> points;
    for (const auto& point : road.getAllFootPoints()) points.push_back(point.get());
    // The sum of column and row grows down the screen. Points with equal sums keep their order in
    // the road.
    std::ranges::stable_sort(points, {},
                             [](const RZ::RZFootPoint* point) { return point->tileCoord.x + point->tileCoord.y; });
    for (const RZ::RZFootPoint* point : points) {
        addFootPoint(*point);
        addMonsters(*point);
    }
}

// Puts all prints of a point into one node, so that isEnable shows or hides them together. The
// lambda given to follow keeps a reference to the point, so the point has to outlive that use.
void MapBoard::addFootPoint(const RZ::RZFootPoint& point) {
    auto* prints = Node::create();
    const auto add = [&](const char* frame, Point tile) {
        constexpr std::uint8_t kOpacity = 128;
        auto* print = Sprite::createWithSpriteFrameName(frame);
        print->setOpacity(kOpacity);
        print->setPosition(positionForTileCoord(tile));
        prints->addChild(print);
    };
    const auto frame = [&] {
        switch (point.roadType) {
            case RZ::RZFootPointRoadType::Start:
                return "begin_footpoint.png";
            case RZ::RZFootPointRoadType::End:
                return "end_footpoint.png";
            default:
                return "large_footpoint.png";
        }
    };
    add(frame(), point.tileCoord);
    for (const int direction : point.directions) {
        // The prints fill the gap to the neighbour. The loop stops before kStep, where the
        // neighbour's own print lies, and skips a distance for which there is no tile.
        for (int distance = 1; distance < RZ::RZGameBattleMapInfo::kStep; ++distance) {
            if (const auto tile = RZ::stepTileCoord(point.tileCoord, direction, distance)) {
                add("small_footpoint.png", *tile);
            }
        }
    }
    addChildToMap(prints, kFootPoints);
    follow(
        prints, [&point] { return point.isEnable; }, &Node::setVisible);
}

void MapBoard::addMonsters(const RZ::RZFootPoint& point) {
    auto* place = Node::create();
    place->setPosition(positionForTileCoord(point.tileCoord));
    addChildToMap(place, kMonsters);
    follow(
        place, [&point] { return !point.isEmpty; }, &Node::setVisible);
    // Group and isLeftBehind are watched as one value, because a change of either needs the sprite
    // to be built again with the right tint.
    follow(
        place, [&point] { return std::pair(point.monsters, point.isLeftBehind); },
        [](Node* shown, const auto& now) {
            const auto& [group, isLeftBehind] = now;
            // The old sprite goes first, so a point that has lost its group, or whose group has no
            // picture, ends up bare.
            shown->removeAllChildren();
            Sprite* sprite = group ? createMonsterSprite(*group) : nullptr;
            if (!sprite) return;
            if (isLeftBehind) sprite->setColor({166, 166, 166});
            shown->addChild(sprite);
        });
}

// --- The camera

void MapBoard::initMapPosition() {
    const auto [columns, rows] = tileMap_->getMapSize();
    const Size window = engine::Director::shared().getWinSize();
    // The limits keep the window inside the rectangle between the middles of the diamond's edges,
    // where no corner of the window can leave the map. On a 10 x 10 map with half tiles of 32 x 16
    // it reaches from (160, 96) to (480, 224). The signs are reversed because the map moves, not
    // the window.
    highest_ = positionForTileCoord({columns / 2 - 1, rows - 1}) * -1;
    lowest_ = Point{window.width, window.height} - positionForTileCoord({columns / 2, 0});
    setMapCenterPosition(positionForTileCoord({columns / 2, rows - 1}) * -1);
}

Point MapBoard::positionToCenter(Point tile) const {
    const Size window = engine::Director::shared().getWinSize();
    // Not limited yet: near the edge of the map this can lie outside the limits, and
    // setMapCenterPosition corrects it.
    return Point{window.width / 2, window.height / 2} - positionForTileCoord(tile);
}

void MapBoard::setMapCenter(Point tile) {
    // Ends a camera movement in progress, which would otherwise carry the map on from the new
    // place.
    framesLeft_ = 0;
    setMapCenterPosition(positionToCenter(tile));
}

// Every change of the camera passes through here, so this is the one place that keeps the limits.
// std::clamp wouldn't do, since it requires the lower limit not to exceed the upper one.
void MapBoard::setMapCenterPosition(Point position) {
    // On a map that is smaller than the window, the lower limit can be above the upper one. The upper limit counts
    // then.
    tileMap_->setPosition(std::min(highest_.x, std::max(lowest_.x, position.x)),
                          std::min(highest_.y, std::max(lowest_.y, position.y)));
}

void MapBoard::updateMapCenterFromUnitTileCoord(Point tile, int frames) {
    framesLeft_ = static_cast<float>(frames);
    // Starts from the current position, so a new call can replace a movement halfway. 96 units in
    // 48 frames make a step of 2. With 0 frames the camera stays where it is, and nothing is
    // divided by 0.
    if (frames > 0) step_ = (positionToCenter(tile) - tileMap_->getPosition()) * (1 / framesLeft_);
}

void MapBoard::update(float elapsed) {
    if (framesLeft_ <= 0) return;
    // Converts real time to frames of 1/60 s: an update after 1/30 s moves two steps. The last
    // update takes only what is left, for instance 1.5 steps, so the camera doesn't overshoot.
    const float frames = std::min(elapsed / engine::Director::kFrameInterval, framesLeft_);
    framesLeft_ -= frames;
    setMapCenterPosition(tileMap_->getPosition() + step_ * frames);
}
