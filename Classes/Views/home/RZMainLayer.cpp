/*
 * Loads and builds the main hub. The opener first asks the server for counters, payments and
 * awards; the answers go to the player's state, not to the page. `build` then puts up the heroes,
 * the column, the two bars and the news, and ties titles, counts, glows and visibility to that
 * state with `follow`, so they change while the page is open. Some screens open without a button:
 * the announcement when the page is entered, the award for logging in on successive days after a
 * delay, and the zones when the server calls for them.
 */
#include "Component/Animations.h"
#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZRunningSprite.h"
#include "Component/cards/RZActivtyPlateSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/LevelAwardViewRequest.h"
#include "Protocol/LevelAwardViewResponse.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/LoadPayListRequest.h"
#include "Protocol/LoadPayListResponse.h"
#include "Protocol/LoginAwardViewRequest.h"
#include "Protocol/LoginAwardViewResponse.h"
#include "Protocol/OnlineAwardViewRequest.h"
#include "Protocol/OnlineAwardViewResponse.h"
#include "Protocol/ReadMissionDataRequest.h"
#include "Protocol/SynchroGameRoleRequest.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Activities.h"
#include "UserData/Announcements.h"
#include "UserData/Awards.h"
#include "UserData/Mail.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recharge.h"
#include "UserData/Warehouse.h"
#include "Utils/Sounds.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/forge/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/HeroCarousel.h"
#include "Views/home/Openers.h"
#include "Views/home/RolePanel.h"
#include "Views/map/Openers.h"
#include "Views/shop/Openers.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/TimelineScene.h"

#include <algorithm>

using engine::Node;
using engine::Point;
using engine::Sprite;

namespace {

enum Words { SetOut = 501004, GoOn = 501005, Recruit = 501006, Forge = 501007, Rivals = 501010 };

constexpr int kSceneTag = 600;
constexpr int kGlowOrder = -10;  ///< behind the picture of a button
constexpr int kPanelOrder = 5;
constexpr int kNewsOrder = 100;
/// x of the centre of the free area to the left of the column with the role and the buttons.
constexpr float kLeftMiddle = 0.31f;

/// Adds a glow behind a button while a reward is waiting there.
void addGlow(Node* button, std::function<bool()> isWaiting, float smallest = 0.5f) {
    Sprite* glow = Layout(button).picture("sunshine.png", {0.5f, 0.5f});
    glow->setZOrder(kGlowOrder);
    // Both halves last 2 seconds, a half turn beside two scalings of 1 second, so neither waits
    // for the other before the loop repeats.
    glow->runAction(engine::RepeatForever::create(engine::Spawn::create(
        engine::RotateBy::create(2, 180),
        engine::Sequence::create(engine::ScaleTo::create(1, smallest), engine::ScaleTo::create(1, 1.8f)))));
    follow(glow, std::move(isWaiting), &Sprite::setVisible);
}

// Shared by the clock, the glow and the button of the online award, so that all three change on
// the same condition.
bool isOnlineAwardLeft() {
    return RZ::awards().isOnlineAwardLeft();
}

/// Adds the time that the player has to stay online for the next award.
void addClock(const Layout& button) {
    static constexpr float kPlate = 1.5f, kEnds = 0.1f;
    // The plate may grow to one and a half times its width before it touches the neighbouring buttons. Times of several
    // hours need this.
    const float room = button.sizeOf("online_time_bg.png").width * kPlate * 1.5f;
    // The zero is only a first text; the last `follow` of this function puts in the remaining
    // time. The clock is created before its plate because the plate's position is taken from it.
    auto* clock = button.text(formatDuration(0), {0.5f, 0.8f}, {.size = 25, .color = engine::kWhite, .width = room});
    auto* plate = button.picture("online_time_bg.png", button.on(clock, {0.5f, 0.28f}));
    plate->setScale(kPlate);
    // The plate is stretched only in width, and never below its normal scale. For a picture 100
    // wide, a text of 120 needs 1.1 * 120 / 100 = 1.32, so the scale stays 1.5; a text of 200
    // needs 2.2 and gets it.
    follow(
        plate, [clock] { return clock->getContentSize().width; },
        [](Sprite* shown, float text) {
            shown->setScaleX(std::max(kPlate, (1 + kEnds) * text / shown->getContentSize().width));
        });
    // Brings the text in front of the plate, which was added later and would otherwise cover it.
    clock->setZOrder(1);
    for (Node* part : std::initializer_list<Node*>{clock, plate}) follow(part, isOnlineAwardLeft, &Node::setVisible);
    follow(clock, [] { return formatDuration(RZ::awards().onlineAwaredCountDownTime); });
}

}  // namespace

/// The main hub: the player's role, his heroes, and buttons to other screens.
class RZMainLayer : public RZBaseScene {
public:
    explicit RZMainLayer(int placesAsked) : placesAsked_(placesAsked) {}
    bool init() override { return RZBaseScene::init(""); }
    /// The hub is home itself, so it gets no home button. Its shop button stands in the top bar.
    void setShowViewType(ShowViewTypeEnum type) override { RZBaseLayer::setShowViewType(type); }
    void build() override;
    void onEnter() override;

private:
    void addHeroes();
    void addColumn();
    void addMenu();
    void addAwards();
    void addNews();
    /// The page's width divided by the width of the bar.
    float pageWidth(const Node* bar) const { return background_->getContentSize().width / bar->getContentSize().width; }

    // The opener is created when the button is pressed, not when the page is built. So its
    // requests, and the resources it finds already loaded, belong to that moment.
    template <class Opener>
    RZControlButton* createPageButton(const ButtonStyle& style, Opener opener) {
        return createButton(style, [opener] { LoadingLayer::replaceScene(opener()); });
    }
    // Unlike a page button, this keeps the hub and opens the popup on it, hence the captured
    // `this`.
    template <class Opener>
    RZControlButton* createPopupButton(const ButtonStyle& style, Opener opener) {
        return createButton(style, [this, opener] { LoadingLayer::showLayer(opener(), this); });
    }

    void showContineAwardLayer();

    const int placesAsked_;  // count of the requests for zones that were sent before the page was loaded
};

LoadingData* LoadingMainData::create() {
    // The three counters are answered by the same class of message. `UnitLoader` gives each answer
    // to the first open unit that takes it, so it doesn't matter in which order they come.
    const auto counter = [](int which) {
        return serverRequest<RZ::UpdateNumbericValueResponse>(
            RZ::SynchroGameRoleRequest{static_cast<std::int16_t>(which)});
    };
    // The count of requests for zones is read here, before loading begins. `build` later settles
    // just these, and requests sent in the meantime stay open.
    return LoadingData::create({
        .name = "LoadingMainData",
        .units = {spriteSheet("ui-common"), spriteSheet("ui-main"), counter(Counter::WorldBossTime),
                  counter(Counter::LootingTime), serverRequest<RZ::LoadPayListResponse>(RZ::LoadPayListRequest{}),
                  serverRequest<RZ::LoginAwardViewResponse>(RZ::LoginAwardViewRequest{}),
                  serverRequest<RZ::OnlineAwardViewResponse>(RZ::OnlineAwardViewRequest{}),
                  counter(Counter::PatrolingTime),
                  serverRequest<RZ::LevelAwardViewResponse>(RZ::LevelAwardViewRequest{})},
        .view = makeScreen<RZMainLayer>(RZ::activities().placeRequests.count()),
        .sceneTag = kSceneTag,
    });
}

void RZMainLayer::build() {
    // The heroes and the hall go in first and keep the default z-order, while the column, the
    // activities and the news get higher ones.
    addHeroes();
    addColumn();
    addMenu();
    addAwards();
    addNews();
    playMusic("audio/scene_bgm.mp3");
    // Answers to earlier requests for zones that are still missing when this page has its own are taken for lost.
    if (!getLoadingData()->isIncomplete) RZ::activities().placeRequests.settle(placesAsked_);
    // If the server has sent the zones without a request, the player has to go to them.
    hear([this](const RZ::LoadGameZoneDataResponse&) {
        if (RZ::activities().isCalledToPlaces) LoadingLayer::replaceOnceRead(this, LoadingAreaData::create());
    });

    // The delay is in seconds. The timer runs for each new hub, but `showContineAwardLayer` opens
    // something only if the flag is set.
    scheduleOnce(
        "award", [this](float) { showContineAwardLayer(); }, 1.5f);
}

void RZMainLayer::onEnter() {
    RZBaseScene::onEnter();
    // Checked on each entry, not just after loading. Building the announcement sets the flag,
    // which ends the repetition.
    if (!RZ::announcements().isReadAnnounce) LoadingLayer::showLayer(LoadingAnnouncementData::create(), this);
}

// --- What stands on the page.

void RZMainLayer::addHeroes() {
    const Layout page(background_.get());
    // Cards slide by the full width of the layer, so a leaving card ends up outside the page
    // before it is hidden.
    auto* heroes = HeroCarousel::create(getContentSize().width, [this](RZCardUserData* card) {
        LoadingLayer::showSingleLayer(LoadingCardData::create(card, kCardViewOwn), this);
    });
    page.add(heroes, {0.001f, 0.2f}, {});
    // The hall stands in front of the heroes, and behind everything else on the page.
    if (auto* hall = engine::TimelineScene::create("Loading.ccbi")) background_->addChild(hall);
}

void RZMainLayer::addColumn() {
    const auto [width, height] = background_->getContentSize();
    // The first handler opens the card of the main hero and does nothing if there is none; the
    // second one leaves for another page.
    Node* role = createRolePanel(whenPressed([this] {
                                     if (RZCardUserData* hero = RZ::player().getMainCard())
                                         LoadingLayer::showLayer(LoadingCardData::create(hero, kCardViewOwn), this);
                                 }),
                                 whenPressed([] { LoadingLayer::replaceScene(LoadingVipShowData::create()); }));

    // -1 stands for a button without a function id, as with the recruits and the cards.
    const auto style = [](int title, int functionId = -1) {
        return ButtonStyle{
            .title = getLanguageText(title), .stretch = 5, .functionId = functionId, .arrow = kUIArrowLeft};
    };
    // Used for the first title and again by `follow`, so the button changes its words if the
    // player's state changes while the page is open.
    const auto readTitle = [] { return RZ::player().getIsAtWar() ? GoOn : SetOut; };
    auto* adventure =
        createPageButton(style(readTitle(), Function::SetOut), [] { return RZ::RZLoadingGameBattleMapData::create(); });
    follow(adventure, readTitle, [](RZControlButton* button, int title) { button->setTitle(getLanguageText(title)); });
    auto* recruits = createPageButton(style(Recruit), [] { return LoadingRecruitData::create(); });
    // Recruiting is open to everybody, so the button has no function id. A mission may still point its arrow here.
    recruits->createUIArraw();
    // The arrow has been created by hand above, so its condition has to be supplied by hand too.
    follow(
        recruits, [] { return RZ::missions().getIsFunctionPointedTo(Function::Recruits); },
        &RZControlButton::setIsUIArrowCond);
    auto* forge = createPageButton(style(Forge, Function::Forge), [] { return LoadingCardMakeData::create(); });
    forge->setEnableUIArraw(false);
    auto* cards = createPageButton(style(500021), [] { return LoadingFriendData::create(); });
    cards->setNumberAnchorPoint({0.6f, 0.7f});
    follow(
        cards, [] { return RZ::player().newCardCount; }, &RZControlButton::setNewCount);
    auto* rivals = createPopupButton(style(Rivals, Function::Rivals), [] { return LoadingEnterData::create(); });

    // Cut to a whole number: a button 90 high gives 6.3, so the gap is 6.
    const float gap = static_cast<int>(adventure->getContentSize().height * 0.07f);
    const float roleWidth = role->getContentSize().width;
    // The things are anchored at the middle of their top edge. With a role panel 400 wide, the
    // centre is 214.4 from the right edge of the page, which leaves 14.4 free beside the panel.
    Point at{width - roleWidth * 0.536f, height - topBar_->getContentSize().height};
    for (Node* thing : std::initializer_list<Node*>{role, adventure, recruits, forge, cards, rivals}) {
        thing->setAnchorPoint(0.5f, 1);
        thing->setPosition(at);
        background_->addChild(thing, kPanelOrder);
        // Each thing moves the next one down by its own height, so the list may be reordered or
        // extended without new positions.
        at.y -= thing->getContentSize().height + gap;
    }
}

void RZMainLayer::addMenu() {
    auto* mail = createPageButton({.frame = "menu_notice.png", .functionId = Function::Mail},
                                  [] { return LoadingNoticeData::create(); });
    follow(
        mail, [] { return RZ::mail().getNewNoticeCount(); }, &RZControlButton::setNewCount);
    auto* storage = createPageButton({.frame = "menu_storage.png", .functionId = Function::Warehouse},
                                     [] { return LoadingStorageData::create(); });
    follow(
        storage, [] { return RZ::warehouse().getNewItemCount(); }, &RZControlButton::setNewCount);
    // Not a page button, because pressing it also sends a message and updates the missions in the
    // player's state. Both happen before the scene is replaced.
    auto* missions = createButton({.frame = "menu_mission.png", .functionId = Function::Missions}, [] {
        RZ::sendMsg(RZ::ReadMissionDataRequest{});
        RZ::missions().readMissions();
        LoadingLayer::replaceScene(LoadingMissionData::create());
    });
    follow(
        missions, [] { return RZ::missions().getNewMissionCount(); }, &RZControlButton::setNewCount);
    // Whether the arena is open is asked at each press. If it isn't, the hub stays.
    auto* arena = createButton({.frame = "menu_new.png"}, [this] {
        if (isArenaOpen(background_.get())) LoadingLayer::replaceScene(LoadingRankListData::create());
    });
    auto* tools = createPopupButton({.frame = "menu_other.png", .functionId = Function::Tools},
                                    [] { return LoadingMenuData::create(); });

    const Layout bar(bottomBar_.get());
    // Positions are fractions of the bar, so the step is too: a picture 40 wide on a bar of 640
    // gives 0.0625 * 2.82, about 113 points from button to button.
    const float step = bar.sizeOf("btn_bg.png").width * 2.82f;
    // Moves the row towards the edge of a page that is wider than the bar. For a page of 960 and a
    // bar of 640, x is 0.45 * (1 - 1.5) = -0.225, or 144 points to the left of the bar; with equal
    // widths it is 0.
    float x = 0.45f * (1 - pageWidth(bottomBar_.get()));
    for (RZControlButton* button : {mail, storage, missions, arena, tools}) {
        bar.add(button, {x, 1.2f}, {0, 1});
        x += step;
    }
}

void RZMainLayer::addAwards() {
    auto* levels = createPopupButton({.frame = "btn_levelaward.png"},
                                     [] { return LoadingLoginAwardData::create(kLoginAwardLevel); });
    addTwinkle(levels);
    addGlow(levels, [] { return RZ::awards().isLevelAwardReady(); });
    // The server sends the awards only on request, even if the player has just reached the level of one.
    follow(
        levels, [] { return RZ::player().level; },
        [loaded = RZ::player().level](Node*, int level) {
            // The opener has already asked for the level at which the page was built. `loaded`
            // keeps that value, so if it is 7, reaching 8 and later 9 sends a request each time.
            if (level != loaded) RZ::sendMsg(RZ::LevelAwardViewRequest{});
        });
    auto* logins =
        createPopupButton({.frame = "btn_open.png"}, [] { return LoadingLoginAwardData::create(kLoginAwardDaily); });
    addTwinkle(logins);
    addGlow(logins, [] { return RZ::awards().isLoginAwardReady(); });

    auto* staying = createPopupButton({.frame = "btn_online_reward.png"},
                                      [] { return LoadingLoginAwardData::create(kLoginAwardOnline); });
    // After the last online award the button can't be pressed any more, and its clock and glow are
    // hidden by the same condition.
    staying->enableWhile(isOnlineAwardLeft);
    // The glow waits for the countdown to end. With 1 as the smallest scale it pulses between 1
    // and 1.8 and doesn't shrink below the size of its picture.
    addGlow(
        staying, [] { return isOnlineAwardLeft() && RZ::awards().onlineAwaredCountDownTime <= 0; }, 1);
    addClock(Layout(staying));

    auto* pay = createButton({.frame = "btn_pay.png"},
                             [this] { LoadingLayer::showSingleLayer(LoadingPayInfoData::create(), this); });
    auto* offer = Layout(pay).picture("payfirst_reward_log.png", {1, 1}, {1, 1});
    follow(
        offer, [] { return RZ::recharge().isFirst; }, &Sprite::setVisible);
    auto* shop = createPageButton({.frame = "btn_gameshop.png"}, [] { return LoadingShopData::create(); });

    const Layout bar(topBar_.get());
    const float step = pageWidth(topBar_.get()) / 5;
    // Five equal slots cover the page's width around the middle of the bar. If the page is 1.5
    // times as wide as the bar, a step is 0.3, and the buttons begin at -0.25, 0.05, 0.35, 0.65
    // and 0.95.
    float x = 0.5f - 2.5f * step;
    for (RZControlButton* button : {levels, logins, staying, pay, shop}) {
        bar.add(button, {x, 1}, {0, 1});
        x += step;
    }
}

void RZMainLayer::addNews() {
    const Layout page(background_.get());
    // The height of the bottom bar as a fraction of the page, so that the activities stand
    // directly on the bar: 100 of 1000 gives 0.1.
    const float floor = bottomBar_->getContentSize().height / background_->getContentSize().height;
    // The callback ignores which activity was pressed, since all of them lead to the same page.
    auto* events = RZActivtyPlateSprite::createWithActivityDatas(
        [](RZActivityUserData*) { LoadingLayer::replaceScene(LoadingActivityShowData::create()); });
    page.add(events, {kLeftMiddle, floor}, {0.5f, 0})->setZOrder(kPanelOrder);
    auto* news = RZRunningSprite::create(background_->getContentSize().width * 0.6f);
    page.add(news, {kLeftMiddle, 0.87f})->setZOrder(kNewsOrder);
}

// --- Screens that open without a button.

void RZMainLayer::showContineAwardLayer() {
    // Reads and clears the flag in one step, so a hub that is built again later doesn't repeat the
    // popup unless the flag has been set anew.
    if (!std::exchange(RZ::awards().isShowContinueLoginAward, false)) return;
    LoadingLayer::showLayer(LoadingContinueAwardData::create(), this);
}
