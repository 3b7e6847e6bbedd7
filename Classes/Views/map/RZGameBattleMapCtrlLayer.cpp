/*
 * Builds the controls that lie over the adventure map: the bars, the player's cards, the toolbar
 * with its growing menus, and the buttons for home and shop. What is visible or enabled is decided
 * by conditions given to follow and enableWhile, which read the map, the bag, the missions and the
 * unlocked functions. Most presses pass through guarded, which drops them while the player can't
 * act, and end in a call to the map or in the opener of another screen. getFocus ties the parts
 * together: it finds the lesson that is running, and the buttons and the card arrow obey it. The
 * map has to outlive this layer's use of it, since it is kept as a plain pointer.
 */
#include "Views/map/RZGameBattleMapCtrlLayer.h"

#include "Component/Animations.h"
#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZRunningSprite.h"
#include "Component/RZZoneTopBar.h"
#include "Component/TouchBeside.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "UserData/Functions.h"
#include "UserData/Mail.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Scales.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "Views/battle/Openers.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/home/Openers.h"
#include "Views/map/Openers.h"
#include "Views/shop/Openers.h"
#include "engine/scene/Director.h"

using engine::Point;
using engine::Size;

namespace {

// Ids for getLanguageText. The menu titles are looked up each time a menu opens, not when the
// layer is built.
enum Words {
    Mail = 500024,
    ForRuns = 500030,
    Arena = 500054,
    Patrols = 500055,
    Events = 500056,
    AskToGiveUp = 501618,
    ToTown = 502004,
    Bag = 502005,
    Market = 502006
};

// Items that the main menu offers directly. Their name and count are read without a null check, so
// the bag has to return an entry for both, even at a count of 0.
constexpr int kSoup = 30013101, kRevival = 30013401;

// Z-orders of the layer's children, from back to front. The veil therefore darkens all the
// controls, but not the line of news.
enum Level { kPlatform, kBars, kTeam, kToolbar, kPageButtons, kVeil, kNews };

// Parameter 1 of this mission's finish condition is the index of the card that the lesson points
// to.
constexpr int kSwapLesson = 60060004;
constexpr int kToMenu = 70011010, kToOverview = 70011002, kToSoup = 70011006;  // ids of functions that lessons lead to

// Tint for the icon and title of a disabled menu entry.
constexpr engine::Color kClosed{110, 110, 110};

// The sprite is made only to be measured and never joins the scene.
Size sizeOf(const char* frame) {
    return engine::Sprite::createWithSpriteFrameName(frame)->getContentSize();
}

}  // namespace

// The order matters: map_ and the size come first because the parts use them, and fighters_ comes
// before the buttons because their conditions go through getFocus, which asks the cards who is
// hurt.
bool RZGameBattleMapCtrlLayer::init(RZGameBattleMap* map, const std::vector<RZ::FightUnit>& fighters) {
    map_ = map;
    setContentSize(engine::Director::shared().getWinSize());
    addBars();
    fighters_ = MapFighters::create(fighters, [this](RZFightUnitData* fighter, RZFightUnitData* partner) {
        if (map_->isCtrlLayerEnabled()) showSwap(fighter, partner);
    });
    addChild(fighters_, kTeam);
    // At a fork, the buttons for the directions cover the cards, and take the touches.
    follow(
        fighters_, [this] { return map_->isCtrlLayerEnabled() && !isChoosing(); }, &MapFighters::setOpen);
    addToolbar();
    addPageButtons();
    // At 125 of 255 the veil is about half opaque, so the map stays visible behind it while it
    // zooms into a fight.
    auto* veil = engine::ColorLayer::create(engine::kBlack, 125);
    addChild(veil, kVeil);
    follow(
        veil, [this] { return map_->isPushingScene(); }, &Node::setVisible);
    // The condition only tells when to call pointToCard. The value itself is ignored, since
    // pointToCard asks getFocus again.
    follow(
        this, [this] { return getFocus() == Focus::Card; }, [](auto* layer, bool) { layer->pointToCard(); });
    return true;
}

// --- Parts of the layer

void RZGameBattleMapCtrlLayer::addBars() {
    const Layout window(this);
    window.picture("battle_platform.png", {0.5f, 0}, {0.5f, 0})->setZOrder(kPlatform);
    auto* topBar = window.add(RZZoneTopBar::create(), {0.5f, 1}, {0.5f, 1});
    topBar->setZOrder(kBars);
    const Point below = window.under(topBar);
    window.add(RZRunningSprite::create(getContentSize().width * 0.55f), below, {0.5f, 1})->setZOrder(kNews);
    // The layer also works without a panel. missionPanel_ is then null, which is why coversPoint
    // and refreshMissionPanel test it.
    missionPanel_ = MissionPanel::create();
    if (!missionPanel_) return;
    const float gap = getCurrentResource().contentSize.width * 0.01f;
    missionPanel_->setAnchorPoint(0, 1);
    // The anchor is the panel's upper left corner and y grows upwards, so adding the gap lets the
    // panel reach slightly into the top bar. With a width of 1000, that is 10 units.
    missionPanel_->setPosition(gap, topBar->getBoundingBox().minY() + gap);
    addChild(missionPanel_, kBars);
    // Hidden at a fork: one of the directions may lie behind the panel.
    follow(
        missionPanel_, [this] { return !isChoosing() && missionPanel_->hasMission(); }, &Node::setVisible);
}

// Adds a button to the toolbar, so toolbar_ has to exist. The button works while no lesson runs or
// while its own lesson does; with Focus::None as its own, each lesson disables it.
RZControlButton* RZGameBattleMapCtrlLayer::addButton(const ButtonStyle& style, Point at, Point anchor, Focus focus,
                                                     OnPressed onPressed) {
    auto* button = Layout(toolbar_).add(map_->createButton(style, guarded(std::move(onPressed))), at, anchor);
    return button->enableWhile([this, focus] { return getFocus() == Focus::None || getFocus() == focus; });
}

// Wraps a handler so that it runs only while the player can act, and closes the menu that was open
// before the press. Example: with the fight menu open, a press on the main menu's button makes
// toggle replace the node. The remembered node then differs from openMenu_, so the new menu stays.
RZGameBattleMapCtrlLayer::OnPressed RZGameBattleMapCtrlLayer::guarded(OnPressed onPressed) {
    return [this, onPressed = std::move(onPressed)](RZControlButton* button) {
        if (!map_->isCtrlLayerEnabled()) return;
        // The reference keeps the old menu alive during the handler. Otherwise a new menu could be
        // created at the same address, and the comparison below would close it.
        const engine::Ref<Node> menu(openMenu_);
        onPressed(button);
        // The menu's own button may already have closed it, or opened another one.
        if (menu.get() == openMenu_) closeMenu();
    };
}

void RZGameBattleMapCtrlLayer::addToolbar() {
    toolbar_ = Layout(this).picture("menubar_bg2.png", {0.5f, 0}, {0.5f, 0});
    toolbar_->setZOrder(kToolbar);
    const Layout bar(toolbar_);
    // The outer two buttons have the same size, and so have the inner two.
    const Size outer = sizeOf("menu_menu.png"), inner = sizeOf("menu_map.png");
    // A side of 0 anchors the button at its left edge, for the left half of the bar; 1 anchors it
    // at its right edge, for the right half.
    const auto addMenu = [&](const char* frame, int function, Point at, float side, Menu menu, Focus focus) {
        const Size size = menu == Menu::Fight ? inner : outer;
        return addButton({.frame = frame, .size = size, .functionId = function}, at, {side, 0}, focus,
                         [this, menu](RZControlButton* button) { toggle(menu, button); });
    };
    // Draws a separator at the inner edge of a button and returns the separator's far end, where
    // the next button starts. For side 0 it grows to the right from the button's right edge; side
    // 1 mirrors this.
    const auto line = [&](const RZControlButton* beside, float side) {
        return bar.on(bar.picture("btn_line_l.png", bar.on(beside, {1 - side, 0}), {side, 0}), {1 - side, 0});
    };
    auto* mainMenu = addMenu("menu_menu.png", kToMenu, {0, 0}, 0, Menu::Main, Focus::Menu);
    // The lesson about healing needs this menu only while somebody is hurt.
    follow(
        mainMenu, [this] { return !RZ::missions().getMissionById(MissionId::Healing) || getFocus() == Focus::Menu; },
        &RZControlButton::setIsUIArrowCond);
    addButton({.frame = "menu_map.png", .functionId = kToOverview}, line(mainMenu, 0), {0, 0}, Focus::Overview,
              [this](auto*) {
                  // getFocus reads this flag, so the press ends the lesson here without waiting
                  // for the mission's new status.
                  hasSeenOverview_ = true;
                  map_->showOverview();
              });
    auto* activities = addMenu("menu_activity.png", 70011009, {1, 0}, 1, Menu::Activity, Focus::None);
    // If the number were further to the right, it would be outside the window.
    activities->setNumberAnchorPoint({1, 0.7f});
    follow(
        activities, [] { return RZ::mail().getNewNoticeCount(); }, &RZControlButton::setNewCount);
    addMenu("menu_fight.png", 70011008, line(activities, 1), 1, Menu::Fight, Focus::None);

    // At a fork, two buttons replace the single button for walking on.
    const auto canGo = [this] {
        // The role is null until the server has sent the position. It is used only after
        // isCtrlLayerEnabled has returned true, so that method has to return false until then.
        const auto* role = map_->getRole();
        return map_->isCtrlLayerEnabled() && !role->isMoving() && !role->getNextFootPointList().empty() &&
               getFocus() == Focus::None;
    };
    // The layout takes fractions of the toolbar, so half the screen resource's width is divided by
    // the toolbar's. If both are 1000 wide, this gives 0.5.
    const float middle = getCurrentResource().contentSize.width / 2 / toolbar_->getContentSize().width;
    // All step buttons are created once; isChoosing only switches which of them are visible.
    const auto addStep = [&](const char* frame, float height, bool atFork, OnPressed onPressed) {
        auto* button = map_->createButton({.frame = frame, .costs = true}, guarded(std::move(onPressed)));
        bar.add(button, {middle, height}, {0.5f, 0});
        follow(
            button, [this, atFork] { return isChoosing() == atFork; }, &RZControlButton::setVisible);
        button->enableWhile(canGo);
    };
    // Without an index, the map walks in the selected direction, so the same handler serves the
    // plain road and the fork.
    const auto go = [this](auto*) { map_->readyToGoForward(); };
    addStep("mbtn_go.png", 0, false, go);
    addStep("mbtn_battle.png", 0, true, go);
    // Stands directly on top of the battle button, hence that picture's height as its own start.
    addStep("mbtn_sel.png", bar.sizeOf("mbtn_battle.png").height, true,
            [this](auto*) { map_->getRole()->swtichDirections(); });
    // Whether the cards and the mission panel take touches depends on isChoosing, so the
    // dispatcher is told when it changes.
    follow(
        this, [this] { return isChoosing(); },
        [](auto*, bool) { engine::Director::shared().touchDispatcher().noteChange(); });
}

void RZGameBattleMapCtrlLayer::addPageButtons() {
    const Layout window(this);
    // Not wrapped in guarded, because the player may go home even before his position has arrived,
    // when guarded would drop the press. canGoHome makes the decision instead.
    auto* home = map_->createButton({.frame = "btn_home.png", .functionId = Function::Home}, [this](auto*) {
        map_->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
    });
    window.add(home, {0, 1}, {0, 1})->setZOrder(kPageButtons);
    home->enableWhile([this] { return getFocus() == Focus::None && RZ::player().hasHome() && map_->canGoHome(); });
    auto* shop = map_->createButton(
        {.frame = "btn_shop.png", .size = home->getContentSize(), .functionId = Function::Shop, .arrow = kUIArrowLeft},
        guarded([](auto*) { LoadingLayer::pushScene(LoadingShopData::create()); }));
    window.add(shop, {1, 1}, {1, 1})->setZOrder(kPageButtons);
    shop->enableWhile([this] { return getFocus() == Focus::None; });
}

// --- Menus

bool RZGameBattleMapCtrlLayer::coversPoint(Point location) {
    // Visibility also rules out forks and the lack of a mission, since the panel is hidden in both
    // cases.
    return map_->isCtrlLayerEnabled() && missionPanel_ && missionPanel_->isVisible() &&
           missionPanel_->containsPoint(location);
}

// Uses missionPanel_ without a null check, and so relies on coversPoint having accepted the touch.
void RZGameBattleMapCtrlLayer::onTouchEnded(engine::Touch&) {
    if (const auto& mission = RZ::missions().mainMission) mission->isNew = mission->isHaveNew = false;
    missionPanel_->refreshMissionPanel();
    LoadingLayer::pushScene(LoadingMissionData::create());
}

// openMenu_ is cleared before the node is removed, so it never points to a removed menu. Does
// nothing if no menu is open.
void RZGameBattleMapCtrlLayer::closeMenu() {
    if (openMenu_) std::exchange(openMenu_, nullptr)->removeFromParent();
}

// The node's tag records which menu it is. It has to be compared before closeMenu clears
// openMenu_; a second press on the same button then only closes the menu.
void RZGameBattleMapCtrlLayer::toggle(Menu menu, const RZControlButton* button) {
    const bool wasOpen = openMenu_ && openMenu_->getTag() == static_cast<int>(menu);
    closeMenu();
    if (wasOpen) return;
    openMenu_ = Node::create();
    openMenu_->setTag(static_cast<int>(menu));
    toolbar_->addChild(openMenu_, 1);
    // As a child of the menu, it disappears together with it.
    openMenu_->addChild(TouchBeside::create([this] { closeMenu(); }));

    // Menus grow upwards, row by row. The anchor keeps the rightmost menu inside the window.
    const float side = menu == Menu::Main ? 0 : menu == Menu::Fight ? 0.8f : 1;
    const float left = button->getPositionX();
    float top = button->getBoundingBox().maxY();
    const RZControlButton* last = nullptr;
    for (const MenuItem& item : itemsOf(menu)) {
        RZControlButton* made = createMenuItem(item, !last);
        made->setAnchorPoint(side, 0);
        // An entry for an item continues the row of the entry before it and leaves `top`
        // unchanged. In the main menu, market forms the first row, the bag and both items share
        // the second, and the way to town is the third. Such an entry can't come first, as `last`
        // would be null, and needs a side of 0, as its left edge is placed at the neighbour's
        // right one.
        if (item.item) {
            made->setPosition(last->getBoundingBox().maxX(), last->getPositionY());
        } else {
            made->setPosition(left, top);
            top += made->getContentSize().height;
        }
        openMenu_->addChild(made);
        last = made;
    }
}

// Runs anew at each opening, so entries that depend on a home or an unlocked function match the
// current state.
std::vector<RZGameBattleMapCtrlLayer::MenuItem> RZGameBattleMapCtrlLayer::itemsOf(Menu menu) {
    switch (menu) {
        case Menu::Main: {
            const engine::Ref<RZItemUserData> soup = RZ::bag().getItemUserDataById(kSoup);
            const engine::Ref<RZItemUserData> revival = RZ::bag().getItemUserDataById(kRevival);
            std::vector<MenuItem> items{
                {"menuico_market.png", getLanguageText(Market),
                 [] { LoadingLayer::pushScene(LoadingShopData::create()); }, 70011007},
                {"menuico_item1.png", getLanguageText(Bag), [] { LoadingLayer::pushScene(LoadingItemData::create()); }},
                {soup->resName, soup->name, [this] { useItem(kSoup); }, kToSoup, soup},
                {revival->resName, revival->name, [this] { useItem(kRevival); }, 0, revival}};
            // Without a home this entry is absent, but helpFallen can still lead to tryGiveUp.
            if (RZ::player().hasHome()) {
                items.push_back({"menuico_break.png", getLanguageText(ToTown), [this] { tryGiveUp(); }});
            }
            return items;
        }
        case Menu::Fight: {
            std::vector<MenuItem> items{{"menuico_top.png", getLanguageText(Arena), [this] {
                                             if (isArenaOpen(this))
                                                 LoadingLayer::pushScene(LoadingRankListData::create());
                                         }}};
            if (RZ::functions().getFunctionStatus(Function::Rivals)) {
                items.push_back({"menuico_patrol.png", getLanguageText(Patrols),
                                 [] { LoadingLayer::pushScene(LoadingPatrolData::create()); }, Function::Rivals});
            }
            items.push_back({"menuico_activity.png", getLanguageText(ForRuns),
                             [] { LoadingLayer::pushScene(LoadingAwardData::create()); }});
            return items;
        }
        case Menu::Activity:
            return {{"menuico_activity.png", getLanguageText(Events),
                     [] { LoadingLayer::pushScene(LoadingActivityShowData::create()); }},
                    {"menuico_sns.png", getLanguageText(Mail),
                     [] { LoadingLayer::pushScene(LoadingNoticeData::create()); }}};
    }
    return {};
}

RZControlButton* RZGameBattleMapCtrlLayer::createMenuItem(const MenuItem& item, bool isFirst) {
    ButtonStyle style{.frame = isFirst ? "fmenu_bg1.png" : "fmenu_bg2.png", .functionId = item.functionId};
    const float width = sizeOf("fmenu_bg1.png").width;
    // The first entry keeps its picture's own size; the others are squares with the first one's
    // width.
    if (!isFirst) style.size = {width, width};
    auto* button = map_->createButton(style, guarded([onPressed = item.onPressed](auto*) { onPressed(); }));
    const Layout face(button);
    auto* icon = face.picture(item.icon, {0.5f, 0.62f});
    auto* title = face.add(RZLabelTTF::createCaption(item.title, 30), {0.5f, 0.2f});
    shrinkToFit(title, {button->getContentSize().width * 0.9f, 0});
    // There is no picture for the disabled state, so the icon and the title get darker.
    button->setBackgroundForState(nullptr, engine::ControlState::Disabled);
    // Remembers the colour that the part has now and gives it back when the button is enabled
    // again.
    const auto darken = [button](auto* part) {
        follow(
            part, [button, open = part->getColor()] { return button->isEnabled() ? open : kClosed; },
            [](auto* each, engine::Color color) { each->setColor(color); });
    };
    darken(icon);
    darken(title);
    if (item.item) {
        // Until an earlier item has taken effect, the popup wouldn't know whom this one helps.
        disableWhileAsked(button, kItemUse);
        // The label holds the item, not a copy of its count, so the number can change while the
        // menu is open, for instance from x3 to x2.
        follow(face.text("", {0.94f, 1}, {.font = kBoldFont, .size = 30, .color = engine::kWhite, .anchor = {1, 1}}),
               [item = item.item] { return "x" + std::to_string(item->count); });
    }
    return button;
}

// --- Screens that open from here

void RZGameBattleMapCtrlLayer::showOver(LoadingData* opener) {
    // Opens above the layer's parent at once, whereas useItem goes through the map's queue.
    screen_ = opener;
    LoadingLayer::showLayer(opener, getParent());
}

// The choice may be reported after this layer has gone, hence whileAlive around the plain `this`.
void RZGameBattleMapCtrlLayer::showSwap(RZFightUnitData* fighter, RZFightUnitData* partner) {
    showOver(LoadingFightPlaceData::create(
        fighter, partner, whileAlive(this, [this](const RZFightUnitData& chosen) { map_->swapFighters(chosen); })));
}

void RZGameBattleMapCtrlLayer::useItem(int itemId, std::function<void(int result)> onClosed) {
    LoadingData* opener = LoadingUseItemData::create(
        RZ::bag().getItemUserDataById(itemId),
        whileAlive(this, [this](const RZ::UseItemRequest& request) { map_->useItem(request); }));
    // Set before the map gets the opener, because the map may open it at any time from then on.
    opener->closeFunc = std::move(onClosed);
    map_->insertWaitingData(opener);
}

// Offers the revival item, unless an earlier use of an item is still unanswered. If the player
// cancels with a count of 0, he is asked whether to give up; with 1 or more, cancelling has no
// further effect.
void RZGameBattleMapCtrlLayer::helpFallen() {
    if (isAsked(kItemUse)) return;
    useItem(kRevival, whileAlive(this, [this](int result) {
                // Counted when the popup closes, so that items gained while it was open are
                // included.
                const bool canRise = RZ::bag().getItemUserDataById(kRevival)->count > 0;
                if (result == Closing::Cancelled && !canRise) tryGiveUp();
            }));
}

// Asks first, and leaves only through the giveUp callback. The next page is chosen at that moment:
// the main page for a player with a home, otherwise the choice of areas.
void RZGameBattleMapCtrlLayer::tryGiveUp() {
    const auto giveUp = whileAlive(this, [this] {
        map_->leaveZone(RZGameBattleMap::kGiveUp,
                        RZ::player().hasHome() ? LoadingMainData::create() : LoadingAreaData::create());
    });
    showOver(LoadingWaringData::create({.title = getLanguageText(Tip::Notice),
                                        .message = getLanguageText(AskToGiveUp),
                                        .okButton = getLanguageText(Tip::Yes),
                                        .cancelButton = getLanguageText(Tip::No)},
                                       giveUp));
}

// --- Missions

void RZGameBattleMapCtrlLayer::refreshMissionPanel() {
    if (missionPanel_) missionPanel_->refreshMissionPanel();
}

// Finds the button or card that a lesson reserves. The first mission found decides alone: if the
// healing mission exists but nobody is hurt, the result is None, and the later lessons aren't
// examined. Since any other result disables most buttons, each lesson is reported only when its
// step can be carried out.
RZGameBattleMapCtrlLayer::Focus RZGameBattleMapCtrlLayer::getFocus() const {
    constexpr int kOverview = 60060002;
    // A lesson disables all buttons except its own. If its own button isn't unlocked yet, the lesson is ignored.
    const auto isOpen = [](int function) { return RZ::functions().getFunctionStatus(function); };
    if (const RZMissionUserData* healing = RZ::missions().getMissionById(MissionId::Healing)) {
        // The whole way to the item has to be open: the menu, the entry in it, and at least one
        // soup in the bag. Otherwise the player would be led to an entry that he can't use.
        const bool canHeal = isOpen(kToMenu) && isOpen(kToSoup) && RZ::bag().getItemUserDataById(kSoup)->count > 0;
        return healing->status == 1 && canHeal && fighters_->isAnybodyHurt() ? Focus::Menu : Focus::None;
    }
    if (const RZMissionUserData* overview = RZ::missions().getMissionById(kOverview)) {
        // The server may count the look at the overview late.
        const bool isDone = overview->hasEnded() || hasSeenOverview_;
        return isDone || !isOpen(kToOverview) ? Focus::None : Focus::Overview;
    }
    // While the panel shows an ended main mission, the next lesson doesn't start.
    const engine::Ref<RZMissionUserData>& mainMission = RZ::missions().mainMission;
    if (mainMission && mainMission->hasEnded()) return Focus::None;
    const RZMissionUserData* swap = RZ::missions().getMissionById(kSwapLesson);
    // At a fork the direction buttons cover the cards, so this lesson waits until the player has
    // chosen.
    if (!swap || swap->status != 1 || isChoosing() || !isOpen(Function::FighterSwap)) return Focus::None;
    const RZFightUnit* card = fighters_->getCardAt(swap->getFinishCondParam(1));
    const RZFightUnitData* reserve = card ? fighters_->getReserveOf(*card->getData()) : nullptr;
    // A card without a reserve, or with one at 0 hp, can't be swapped for this lesson, so the
    // buttons stay usable.
    return reserve && reserve->hp > 0 ? Focus::Card : Focus::None;
}

// Removes the old arrow first, so there is at most one, and adds a new one only while the card
// lesson runs.
void RZGameBattleMapCtrlLayer::pointToCard() {
    if (cardArrow_) std::exchange(cardArrow_, nullptr)->removeFromParent();
    if (getFocus() != Focus::Card) return;
    // getFocus has just returned Card, which proves that the mission and the card exist; neither
    // needs a null check here.
    const int index = RZ::missions().getMissionById(kSwapLesson)->getFinishCondParam(1);
    // The box is used in this layer's coordinates without conversion, which relies on the cards'
    // parent having the same origin and scale.
    const engine::Rect card = fighters_->getCardAt(index)->getBoundingBox();
    auto* arrow = engine::Sprite::createWithSpriteFrameName("arrow_down.png");
    // The lowest tenth of the arrow overlaps the card's upper edge. For an arrow 50 high that is 5
    // units, the same amount that is passed to the bounce.
    arrow->setAnchorPoint(0.5f, 0.1f);
    arrow->setPosition(card.origin.x + card.size.width / 2, card.maxY());
    addChild(arrow, kTeam);
    runBounceHint(arrow, arrow->getContentSize().height / 10);
    cardArrow_ = arrow;
}
