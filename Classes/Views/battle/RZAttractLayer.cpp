#include "Data/Ids.h"
#include "Views/battle/Openers.h"

#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Data/Tips.h"
#include "Fight/scene/FighterCard.h"
#include "UserData/Bag.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "UserData/Preferences.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <vector>

using engine::Ref;

namespace {

// Ids of tips.
constexpr int kCaptureTitle = 500009, kLeavingTitle = 500019, kTheyLeave = 120025;
// A net captures every enemy, a rope may fail.
constexpr int kRope = 30012101, kNet = 30012201;
constexpr int kUseFunction = 70011004;
// Timers that start when the popup opens. While one of them runs, a tap may still be meant for the fight, so it may be
// ignored (see `hasJustChanged`). The second timer is longer. It is used if the player keeps tapping.
constexpr auto kUnread = "unread", kUnreadWhileTapping = "unread while tapping";

/// Whether the lesson about throwing the net is active. The player can't leave the popup during this lesson, so it
/// counts as inactive if he has no net.
bool isLesson() {
    constexpr int kCaptureLesson = 60060003;
    return RZ::missions().getCtrlMissionContainOfID(kCaptureLesson) &&
           RZ::functions().getFunctionStatus(kUseFunction) && RZ::bag().getItemUserDataById(kNet)->count > 0;
}

class RZAttractLayer : public RZBaseLayer {
public:
    RZAttractLayer(RZ::Records<RZFightUnitData> fighters, LoadingAttractData::OnCapture onCapture)
        : fighters_(std::move(fighters)), onCapture_(std::move(onCapture)) {}
    bool init() override;
    void build() override;
    void doComeOn(engine::Node* parent) override;
    bool hasJustChanged(engine::Point location) const override;

private:
    void addCards(float height);
    void addItemInfoPanel(int itemId, float height);
    void addLeaveButton(float height);
    void use(const RZItemUserData& tool);

    RZ::Records<RZFightUnitData> fighters_;
    LoadingAttractData::OnCapture onCapture_;
    /// where the player tapped without hitting anything, just before this popup opened
    std::vector<engine::Point> tappedBefore_;
};

}  // namespace

LoadingData* LoadingAttractData::create(RZ::Records<RZFightUnitData> fighters, OnCapture onCapture) {
    return LoadingData::create({.name = "LoadingAttractData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZAttractLayer>(std::move(fighters), std::move(onCapture))});
}

bool RZAttractLayer::init() {
    isAutoClose_ = !(onCapture_ && isLesson());
    return RZBaseLayer::init(getLanguageText(onCapture_ ? kCaptureTitle : kLeavingTitle));
}

void RZAttractLayer::build() {
    const Layout panel(background_.get());
    panel.move(titleLabel_.get(), {0.5f, 0.88f});
    titleLabel_->setColor(engine::kWhite);
    if (!onCapture_) {
        titleLabel_->setFontSize(static_cast<float>(scaledFontSize(46)));
        addCards(0.52f);
        panel.text(getLanguageText(kTheyLeave), {0.5f, 0.35f}, {.font = kTitleFont, .box = {0.82f, 0.14f}});
        return addLeaveButton(0.15f);
    }
    addCards(0.62f);
    addItemInfoPanel(kNet, 0.52f);
    addItemInfoPanel(kRope, 0.3f);
    addLeaveButton(0.13f);
}

void RZAttractLayer::doComeOn(engine::Node* parent) {
    RZBaseLayer::doComeOn(parent);
    if (onCapture_) tappedBefore_ = engine::Director::shared().touchDispatcher().placesTappedInVain();
    markFor(kUnread, 1);
    markFor(kUnreadWhileTapping, 1.75f);
    const RZItemUserData* rope = RZ::bag().getItemUserDataById(kRope);
    const bool isAutomatic = RZ::preferences().autoForward && RZ::preferences().autoAttract;
    if (onCapture_ && isAutomatic && !isLesson() && rope->count > 0) use(*rope);
}

/// Right after the popup opens, taps near the player's earlier ones are ignored: players who tap around while they
/// watch the fight would otherwise throw a rope or let the enemies go by accident.
bool RZAttractLayer::hasJustChanged(engine::Point location) const {
    const auto isAbout = [location](engine::Point place) { return isSameThumb(place, location); };
    if (std::ranges::none_of(tappedBefore_, isAbout)) return false;
    const auto inVain = engine::Director::shared().touchDispatcher().placesTappedInVain();
    return isScheduled(std::ranges::any_of(inVain, isAbout) ? kUnreadWhileTapping : kUnread);
}

void RZAttractLayer::addCards(float height) {
    const Layout panel(background_.get());
    // More than seven cards stand in two rows, since smaller ones couldn't be told apart.
    const int count = static_cast<int>(fighters_.size()), columns = count > 7 ? (count + 1) / 2 : count;
    const float scale = 0.4f - 0.05f * static_cast<float>(std::clamp(count - 3, 0, 4));
    for (int i = 0; i < count; ++i) {
        const bool isUpper = count > columns && i < columns;
        const int inRow = i < columns ? columns : count - columns;
        const float fromMiddle = static_cast<float>(i % columns) - static_cast<float>(inRow) / 2;
        panel.add(createFighterCard(*fighters_[i], scale, FighterSigns::Rarity), {0.5f, height},
                  {-fromMiddle, isUpper ? -1.0f : 0.0f});
    }
}

void RZAttractLayer::addItemInfoPanel(int itemId, float height) {
    const Ref<RZItemUserData> item = RZ::bag().getItemUserDataById(itemId);
    auto* cell = createItemCellByType(*item, {.scale = 1.36f});
    auto* panel = engine::Node::create();
    panel->setContentSize({background_->getContentSize().width, cell->getContentSize().height});
    Layout(background_.get()).add(panel, {0.5f, height});

    const Layout row(panel);
    if (itemId == kNet) row.picture("successful_val.png", {0.92f, 0.72f}, {1, 0.5f})->setScale(0.5f);
    row.add(cell, {0.25f, 0.5f});
    const auto* name = row.add(RZLabelTTF::createCaption(item->name, 30), {0.42f, 0.95f}, {0, 1});
    const float below = 1 - 1.4f * name->getContentSize().height / panel->getContentSize().height;
    const auto* chest = row.picture("item_numico.png", {0.42f, below}, {0, 1});
    const auto* times = row.picture("item_numarrow.png", row.on(chest, {1, 1}), {0, 1});
    follow(row.text("", row.on(times, {1, 1}), {.font = kNumberFont, .anchor = {0, 1}}),
           [item] { return item->count; });

    const engine::Point place{0.9f, 0.05f}, corner{1, 0};
    auto* useButton =
        createButton({.title = getLanguageText(Tip::Use), .stretch = 4, .functionId = kUseFunction, .costs = true},
                     [this, item] { use(*item); });
    row.add(useButton, place, corner);
    if (itemId == kRope) {
        useButton->enableWhile([item] { return item->count > 0 && !isLesson(); });
        return;
    }
    // Without a net, the button leads to the shop.
    auto* buyButton = createButton({.title = getLanguageText(Tip::Buy), .stretch = 4, .functionId = Function::Shop},
                                   [] { LoadingLayer::pushScene(LoadingShopData::create()); });
    row.add(buyButton, place, corner);
    follow(
        useButton, [item] { return item->count > 0; }, &RZControlButton::setVisible);
    follow(
        buyButton, [item] { return item->count < 1; }, &RZControlButton::setVisible);
}

void RZAttractLayer::addLeaveButton(float height) {
    auto* button = createLeaveButton(Tip::Leave, 6, Closing::Confirmed);
    Layout(background_.get()).add(button, {0.5f, height});
    if (!onCapture_) return;
    for (auto* way : {button, closeButton_.get()}) {
        way->setCosts();
        way->enableWhile([] { return !isLesson(); });
    }
}

void RZAttractLayer::use(const RZItemUserData& tool) {
    const Ref<RZAttractLayer> keeper(this);
    removeFromParent();
    onCapture_(tool);
}
