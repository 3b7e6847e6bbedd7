#include "Views/map/RZGameBattleMapDetailLayer.h"

#include "Component/Animations.h"
#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/RZLabelTTF.h"
#include "Data/Tips.h"
#include "Utils/Scales.h"
#include "engine/scene/Layer.h"

#include <cmath>
#include <numbers>

using engine::Point;

namespace {

enum Words { BossWaits = 502032, TreasureWaits = 502033, EnemiesWait = 502034 };

constexpr auto kBoss = "btn_zone_boss.png", kTreasure = "btn_zone_treasure.png", kMonster = "btn_zone_monster.png";

/// The picture for what still waits at this point, or null.
const char* markOf(const RZ::RZFootPoint& point) {
    enum { Monster = 1, Boss, Item, OtherItem };
    if (!point.monsters || point.isVisit || !point.isEnable) return nullptr;
    switch (point.monsters->getMonsterType()) {
        case Monster:
            return point.monsters->getIsBOSS() > 0 ? kBoss : kMonster;
        case Boss:
            return kBoss;
        case Item:
        case OtherItem:
            return kTreasure;
        default:
            return nullptr;
    }
}

/// The overview of an adventure map, with the pictures that explain its marks. A touch closes it, but not the second
/// tap of a double tap.
class RZGameBattleMapDetailLayer : public engine::ColorLayer {
public:
    bool init(engine::Node* page, const MapBoard& board, const RZ::RZGameBattleMapInfo& road,
              const RZ::RZFootPoint* location, const std::string& title);

    bool onTouchBegan(engine::Touch& touch) override;
    void onEnter() override;

private:
    Point getDrawPosition(const RZ::RZFootPoint& point) const;

    void addRoads(const RZ::RZFootPoint& point);
    void addMark(const RZ::RZFootPoint& point, const char* frame);
    /// Adds a picture that hops above the point.
    void addPointer(const RZ::RZFootPoint& point, const char* frame);
    void addTip(int text, const char* icon, float height);

    engine::Node* page_ = nullptr;     ///< the map's page, which lives as long as the scene
    const MapBoard* board_ = nullptr;  ///< belongs to the page
};

}  // namespace

void showMapOverview(engine::Node* page, const MapBoard& board, const RZ::RZGameBattleMapInfo& road,
                     const RZ::RZFootPoint* location, const std::string& title) {
    constexpr int kOrder = 200;
    page->getParent()->addChild(engine::createObject<RZGameBattleMapDetailLayer>(page, board, road, location, title),
                                kOrder);
}

bool RZGameBattleMapDetailLayer::init(engine::Node* page, const MapBoard& board, const RZ::RZGameBattleMapInfo& road,
                                      const RZ::RZFootPoint* location, const std::string& title) {
    if (!initWithColor(engine::kBlack, 180)) return false;
    page_ = page;
    board_ = &board;
    setTouchEnabled(true);

    for (const auto& point : road.getAllFootPoints()) addRoads(*point);
    for (const auto& point : road.getAllFootPoints()) {
        if (point->isMissionPoint) addPointer(*point, "arrow_down.png");
    }
    for (const auto& point : road.getAllFootPoints()) {
        if (const char* mark = markOf(*point)) addMark(*point, mark);
    }
    if (const auto* start = road.getStartFootPoint()) addMark(*start, "btn_zone_start.png");
    if (const auto* end = road.getEndFootPoint()) addMark(*end, "btn_zone_end.png");
    if (location) addPointer(*location, "btn_zone_role.png");

    shrinkToFit(Layout(this).add(RZLabelTTF::createCaption(title, 36), {0.5f, 0.83f}),
                {getContentSize().width * 0.95f, 0});
    addTip(BossWaits, kBoss, 0.4f);
    addTip(TreasureWaits, kTreasure, 0.35f);
    addTip(EnemiesWait, kMonster, 0.3f);
    return true;
}

Point RZGameBattleMapDetailLayer::getDrawPosition(const RZ::RZFootPoint& point) const {
    // Scales the map so that the part that the camera can reach is as wide as the window.
    const auto [columns, rows] = board_->getMapSize();
    const engine::Size window = getContentSize();
    const float width = window.width * getContentScale() / getResourceScale();
    const float scale = width / (columns * board_->getTileSize().width / 2);
    const Point origin = board_->positionForTileCoord({columns / 2, rows - 1});
    return (board_->positionForTileCoord(point.tileCoord) - origin) * scale + Point{0, window.height * 0.4f};
}

void RZGameBattleMapDetailLayer::addRoads(const RZ::RZFootPoint& point) {
    constexpr engine::Color kOpen{128, 128, 128}, kClosed{90, 90, 90};
    const float width = 10 * getContentScale();
    for (const RZ::RZFootPoint* next : point.links) {
        const bool isOpen = point.isForkRoad() ? next->isEnable : point.isEnable;
        const Point from = getDrawPosition(point), way = getDrawPosition(*next) - from;
        auto* road = createColorRect({std::hypot(way.x, way.y) + width / 2, width}, isOpen ? kOpen : kClosed, 255);
        road->setAnchorPoint(0, 0.5f);
        road->setPosition(from);
        road->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
        addChild(road);
    }
}

void RZGameBattleMapDetailLayer::addMark(const RZ::RZFootPoint& point, const char* frame) {
    auto* mark = engine::Sprite::createWithSpriteFrameName(frame);
    mark->setPosition(getDrawPosition(point));
    addChild(mark);
}

void RZGameBattleMapDetailLayer::addPointer(const RZ::RZFootPoint& point, const char* frame) {
    auto* pointer = engine::Sprite::createWithSpriteFrameName(frame);
    pointer->setAnchorPoint(0.5f, 0.01f);
    pointer->setPosition(getDrawPosition(point));
    addChild(pointer);
    runBounceHint(pointer, pointer->getContentSize().height / 10);
}

void RZGameBattleMapDetailLayer::addTip(int text, const char* icon, float height) {
    const Layout window(this);
    window.picture(icon, {0.1f, height})->setScale(2);
    // Beside the icon: a centred text would cover it.
    window.text(getLanguageText(text), {0.18f, height},
                {.font = kBoldFont, .size = 40, .color = engine::kWhite, .anchor = {0, 0.5f}});
}

bool RZGameBattleMapDetailLayer::onTouchBegan(engine::Touch& touch) {
    // Ignores the second tap of a double tap on the button that has opened this overview.
    if (!touch.tryPress()) return true;
    const engine::Ref<engine::Node> page(page_);
    removeFromParent();
    page->onEnter();
    return true;
}

void RZGameBattleMapDetailLayer::onEnter() {
    ColorLayer::onEnter();
    // `onEnter` also runs when a page that covered the map and this overview closes. The map has been started again by
    // then, so it is stopped again.
    if (page_->isRunning()) page_->onExit();
}
