/*
 * Shows the areas of one world as buttons on a map, and lets the player enter an area, pick
 * another world or change between the usual worlds and the event's. `build` makes the fixed
 * buttons and the handlers once; `setDataSource` replaces title, picture and areas, and runs again
 * after a pick or an update from the server. A tap on an area stores it as the world's current
 * one, and then opens the popup with its stages. If the server sends a new set of worlds, the page
 * isn't updated but replaced, at once while it is running and otherwise when it is entered again.
 */
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/UpdateZoneDataResponse.h"
#include "UserData/Activities.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Colors.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/map/Needle.h"
#include "Views/map/Openers.h"
#include "Views/map/WorldSwitch.h"
#include "engine/scene/Director.h"

#include <algorithm>

using engine::Node;
using engine::Ref;
using engine::Sprite;

namespace {

constexpr int kSceneTag = 601;
constexpr int kAreaFunction = 70010004;
/// From this player level on, the button to the event's worlds is visible at once.
constexpr int kEventLevel = 15;
/// Areas with a higher state can't be entered.
constexpr int kOpenState = 2;
constexpr int kButtonOrder = 4;

// Decides both the look of an area and whether a tap opens it. Both conditions are needed: an area
// with `isUnLock` and state 3 stays closed.
bool canEnter(const RZZoneUserData& area) {
    return area.isUnLock && area.state <= kOpenState;
}

/// The page with the areas of a world. Opens again when the server sends other worlds.
class RZAreaLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("bg.png", "", "zone_title_pl.png", ""); }

    void build() override {
        titleLabel_->setFontSize(static_cast<float>(scaledFontSize(46)));
        const Layout page(background_.get());

        // The answer needs no handler here: the page opens again whenever the server sends other worlds.
        const auto change = [this] { switchWorlds(this, [] {}); };
        // The distance from the left edge is known in pixels, while the layout takes fractions of
        // the page, hence the division.
        const engine::Point corner{static_cast<float>(scaledSize6()) / background_->getContentSize().width,
                                   contentTop()};
        // Both buttons stand in the same corner, because `showWayToEvent` shows at most one of
        // them.
        toEvent_ = page.add(createButton({.frame = "zoneico_switch.png"}, change), corner, {0, 1});
        fromEvent_ = page.add(createButton({.frame = "zoneico_switch2.png"}, change), corner, {0, 1});
        for (const auto& button : {toEvent_, fromEvent_}) disableWhileAsked(button.get(), kWorldSwitch);
        worlds_ = page.add(createButton({.frame = "zoneico_world.png"}, [this] { pickWorld(); }), {0.02f, 0.02f}, {});
        // The picture and the areas are added after these buttons, and again for each world, so
        // without a higher order they would cover them.
        for (const auto& button : {toEvent_, fromEvent_, worlds_}) button->setZOrder(kButtonOrder);

        // A player below this level gets the button only after picking a world, when `pickWorld`
        // calls `showWayToEvent(true)`.
        const bool showsWay = RZ::player().level >= kEventLevel;
        showWayToEvent(showsWay);
        // Has to follow `showWayToEvent`, which sets the visibility read here. Where the button
        // back from the event is visible, the one to pick a world is not.
        worlds_->setVisible(!fromEvent_->isVisible());
        setDataSource(RZZoneUserData::sharedInstance()->currentZoneData);

        hear([this](const RZ::LoadGameZoneDataResponse&) {
            isOutdated_ = true;
            if (isRunning()) openAnew();
        });
        // The server may unlock an area only after the player has come back from the stage to this page.
        hear([this](const RZ::UpdateZoneDataResponse&) { setDataSource(world_.get()); });
    }

    /// If new worlds have arrived while another page covered this one, this page is replaced now.
    void onEnter() override {
        RZBaseScene::onEnter();
        if (isOutdated_) openAnew();
    }

private:
    bool hasHome() const override { return RZ::player().hasHome(); }

    void showWayToEvent(bool allowed) {
        const bool hasEvent = allowed && RZZoneUserData::sharedInstance()->getIsActivity();
        const bool isThere = RZ::activities().isActivityMap;
        toEvent_->setVisible(hasEvent && !isThere);
        fromEvent_->setVisible(hasEvent && isThere);
    }

    void pickWorld() {
        const auto picked = [this](RZZoneUserData* world) {
            setDataSource(world);
            showWayToEvent(true);
        };
        LoadingLayer::showLayer(LoadingZoneData::create(picked), this);
    }

    // Also takes the world that is already shown, to draw its areas again after an update. With
    // null, the old picture and areas go and nothing takes their place.
    void setDataSource(RZZoneUserData* world) {
        // The old nodes must leave the page before the members are overwritten, or they would stay
        // below the new ones with nothing here to remove them.
        if (areas_) areas_->removeFromParent();
        if (land_) land_->removeFromParent();
        world_ = world;
        if (!world) return;
        titleLabel_->setString(world->getName());

        const Layout page(background_.get());
        land_ = Sprite::create(getResourcePath("map/" + world->getCfgdata()->getAreaPicture()));
        page.add(land_.get(), {0.5f, 1}, {0.5f, 1});
        // The coordinates of areas start at the page's lower left corner, or at the picture's if the picture is wider.
        areas_ = Node::create();
        // The picture is centred. On a page 1000 wide, a picture of 1200 starts at -100, and so do
        // the areas; one of 800 would start at 100, but the areas then start at 0.
        areas_->setPosition(std::min((background_->getContentSize().width - land_->getContentSize().width) / 2, 0.0f),
                            0);
        background_->addChild(areas_.get());
        for (const auto& area : world->zoneUserDatas) addArea(area);
    }

    void addArea(const Ref<RZZoneUserData>& area) {
        const RZZoneInfoData& row = *area->getCfgdata();
        // The handler holds its own reference to the area, so the area lives at least as long as
        // its button.
        RZControlButton* icon = createStrokeButton({.frame = row.getAreaIcon(), .arrow = kUIArrowLeft},
                                                   {this, [this, area] { choose(area); }});
        disableWhileAsked(icon, kWorldSwitch);
        // The coordinate in the table thus marks the middle of the icon's upper edge.
        icon->setAnchorPoint(0.5f, 1);
        icon->setPosition(engine::parsePoint(row.getAreaCoordinate()) * getResourceScale());
        areas_->addChild(icon);

        constexpr engine::Color kGrey{166, 166, 166};
        const bool isOpen = canEnter(*area);
        const Layout on(icon);
        const auto add = [&](RZLabelTTF* label, engine::Point at, engine::Point anchor) {
            shrinkToFit(on.add(label, at, anchor), {icon->getContentSize().width, 0});
            return label;
        };
        // Three looks are possible. An open area has white texts and no lock. One with state 3 has
        // a white name, but red tips and a lock. One that isn't unlocked and has state 2 or less
        // has a grey name, red tips and a lock.
        const bool hasWhiteName = isOpen || area->state > kOpenState;
        const auto* name = add(RZLabelTTF::createCaption(area->getName(), 18, hasWhiteName ? engine::kWhite : kGrey),
                               {0.5f, 0.3f}, {0.5f, 1});
        add(RZLabelTTF::createWithStrokeSize(row.getPointTips(), kTitleFont, scaledFontSize(18),
                                             isOpen ? engine::kWhite : kWarningRed, engine::kBlack, 0.3f),
            on.on(name, {0.5f, -0.3f}), {0.5f, 0.5f});
        if (!isOpen) {
            on.picture("zoneico_lock.png", {0.5f, 0.5f});
        } else if (area->isLast) {
            on.add(createNeedle(), {0.5f, 1}, {0.5f, 0});
            if (RZ::missions().getMainMissionContainOfFuncID(kAreaFunction)) icon->createUIArraw();
        }
    }

    void choose(const Ref<RZZoneUserData>& area) {
        // Stored before the popup opens, so that the popup and what follows find the area as the
        // current one.
        world_->currentZoneData = area.get();
        if (canEnter(*area)) LoadingLayer::showLayer(LoadingAreaSelData::create(area), this);
    }

    /// Opens this page again, since everything on it belongs to worlds that the player has left.
    void openAnew() {
        // The handler and `onEnter` can both get here; the exchange lets only the first call
        // through.
        if (std::exchange(isLeaving_, true)) return;
        // A finger that is still down on a button must not trigger it while the page is being
        // replaced.
        engine::Director::shared().touchDispatcher().cancelTouches();
        // Walks over a copy of the list, since removing a child changes the original. The popups
        // on this page go, because they too show the old worlds.
        for (const Ref<engine::Node>& child : std::vector(getChildren())) {
            if (dynamic_cast<RZBaseLayer*>(child.get())) child->removeFromParent();
        }
        LoadingLayer::replaceOnceRead(this, LoadingAreaData::create());
    }

    // Set when new worlds arrive, and read in `onEnter` in case the page was covered at that time.
    bool isOutdated_ = false;
    Ref<RZZoneUserData> world_;
    Ref<Sprite> land_;
    Ref<Node> areas_;
    Ref<RZControlButton> toEvent_, fromEvent_, worlds_;
};

}  // namespace

LoadingData* LoadingAreaData::create() {
    return LoadingData::create({
        .name = "LoadingAreaData",
        .units = {spriteSheet("ui-common"), spriteSheet("ui-zone")},
        .view = makeScreen<RZAreaLayer>(),
        .sceneTag = kSceneTag,
    });
}
