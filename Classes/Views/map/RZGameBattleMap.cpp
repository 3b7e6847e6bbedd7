/*
 * Runs the adventure map of a stage: it places the hero where the server says, asks for his walks,
 * reports his arrivals, and opens the screens and fights that follow. `update` drives what happens
 * by itself. When no screen and no banner is open, `goOn` opens the next waiting screen; if none
 * is waiting, it carries out a delayed departure, goes back after the end of the stage, or loads
 * the map again after a long silence. `state_` goes from `OnRoad` to `Over` in `clearZone`, and to
 * `Left` once another page has been asked for in `makeWayFor`. News that arrive after that are
 * handed to the next page.
 */
#include "Views/map/RZGameBattleMap.h"

#include "Component/Animations.h"
#include "Component/Follow.h"
#include "Component/RZFlyNumber.h"
#include "Data/Ids.h"
#include "Data/RZDataCache.h"
#include "Data/ThingKind.h"
#include "Data/Tips.h"
#include "Fight/scene/RZStreamerSprite.h"
#include "Protocol/ArrivedAtTheLocationRequest.h"
#include "Protocol/ChangeFightCardPositionRequest.h"
#include "Protocol/ChangeFightCardPositionResponse.h"
#include "Protocol/EndPVPFightRequest.h"
#include "Protocol/LeaveZoneSceneRequest.h"
#include "Protocol/LoadSceneDataFinishedRequest.h"
#include "Protocol/LoginAwardViewRequest.h"
#include "Protocol/UseItemResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Announcements.h"
#include "UserData/Awards.h"
#include "UserData/Bag.h"
#include "UserData/Preferences.h"
#include "UserData/RZPVPRivalUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Numbers.h"
#include "Utils/Random.h"
#include "Utils/Sounds.h"
#include "Views/arena/FightHosts.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "Views/battle/Openers.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/home/Openers.h"
#include "Views/map/MapAwards.h"
#include "Views/map/Openers.h"
#include "Views/map/RZGameBattleMapCtrlLayer.h"
#include "Views/map/RZGameBattleMapDetailLayer.h"
#include "Views/map/WayBack.h"
#include "Views/map/WorldSwitch.h"
#include "Views/shop/Openers.h"
#include "engine/actions/Actions.h"

#include <algorithm>
#include <map>
#include <optional>
#include <tuple>
#include <utility>

namespace {

enum Words { NoStaminaLeft = 501616 };

// `update` looks for a child with this tag, and opens nothing while a banner is on the map. A new
// kind of banner needs the tag too, or screens will open over it.
constexpr int kBannerTag = 1;
// The time between two attempts to walk on automatically.
constexpr float kWalkOnSeconds = 3;

}  // namespace

// --- Opening

bool RZGameBattleMap::init() {
    // The board comes first, because `info_` is made from its foot points and its size. Without a
    // board, the page fails to open.
    board_ = MapBoard::create(row_->getBattlaMapRoad());
    if (!board_ || !initnone()) return false;
    setOpacity(0);
    addChild(board_);
    info_ = std::make_unique<RZ::RZGameBattleMapInfo>(board_->getFootPointInfos(), board_->getMapSize());
    return true;
}

void RZGameBattleMap::build() {
    RZ::player().setIsAtWar(true);
    RZ::player().mapInfoID = row_->getFID();
    RZZoneUserData::sharedInstance()->findFightMap();
    board_->addRoad(*info_);
    // Only a first view: the server's answer may put the hero elsewhere on the road.
    if (const auto* start = info_->getStartFootPoint()) board_->setMapCenter(start->tileCoord);
    // Made before the timers start, since `autoTouchUpdate` asks the controls for their focus.
    controls_ = RZGameBattleMapCtrlLayer::create(this, *fighters_);
    addChild(controls_, 1);
    playMusic("audio/hero.mp3");
    listen();
    listenToTeam();
    listenToRivals();
    scheduleUpdate();
    schedule(
        "walk on", [this](float) { autoTouchUpdate(); }, kWalkOnSeconds);
    // The awards for logins are usually loaded on the hub. A new player needs them on his first road, before he gets to
    // the hub.
    if (RZ::player().exp == 0) RZ::sendMsg(RZ::LoginAwardViewRequest{});
    RZ::sendMsg(RZ::uploadMapInfo(board_->getFootPointInfos()));
}

void RZGameBattleMap::showOverview() {
    // The area's row may be absent; the title is then the stage's name alone. The hero's place is
    // null until the server has told it.
    const auto* area = RZDataCache::sharedRZDataCache()->row<RZZoneInfoData>(row_->getBattleMapPointID());
    showMapOverview(this, *board_, *info_, role_ ? &role_->getCurrentFootPoint() : nullptr,
                    (area ? area->getAreaName() + " · " : "") + row_->getName());
}

// Runs again whenever a page above this one has closed, so the music goes on where `onExit` paused
// it.
void RZGameBattleMap::onEnter() {
    resumeMusic();
    RZBaseLayer::onEnter();
    if (!RZ::announcements().isReadAnnounce) LoadingLayer::showLayer(LoadingAnnouncementData::create(), this);
}

void RZGameBattleMap::onExit() {
    RZBaseLayer::onExit();
    pauseMusic();
}

// --- What happens by itself

void RZGameBattleMap::update(float elapsed) {
    // While a page is loading, everything waits: no message goes out, and neither of the waiting
    // times runs.
    if (LoadingLayer::getIsLoading()) return;
    // The exchange clears the flag as it is read, so the message is sent once and not in each
    // frame.
    if (std::exchange(needSendSceneLoaded_, false)) RZ::sendMsg(RZ::LoadSceneDataFinishedRequest{});
    // Runs even while a screen is open, unlike `patience_`, which `goOn` counts down only when
    // nothing covers the road.
    silence_.update(elapsed, isWaitingForServer());
    if (hasClosed(shown_) && !getChildByTag(kBannerTag)) goOn(elapsed);
}

void RZGameBattleMap::goOn(float elapsed) {
    // The player has just asked for a fight. Until the answer comes, nothing opens: the offer of another fight would
    // look as if his tap had failed.
    if (const auto next = isFightComing() ? std::nullopt : screens_.takeNext()) return open(*next);
    // Reached only in frames in which no screen has been opened, so the time that the player
    // spends on a screen doesn't count.
    patience_ -= elapsed;
    // A fight that another page has asked for has no result. It opens here if the player has left that page too early.
    if (patience_ <= 0) isResultDue_ = false;
    // The order of these cases matters. Waiting screens have been opened above, so the player sees
    // them before he leaves. A departure that he has asked for comes before the return at the end
    // of the stage, since it names its own next page.
    if (departure_) {
        // Goes as soon as no fight is due, or when patience has run out, so a fight that never
        // comes can't hold the player here.
        if (!isFightDue() || patience_ <= 0) leaveNow(departure_->type, departure_->next.get());
    } else if (state_ == State::Over) {
        returnMainScene();
    } else if (silence_.isOver() && !isFightComing()) {
        // Called without a stage, this opener leads back to the one that the player is on. No
        // request to leave is sent, so he doesn't lose it.
        makeWayFor(RZ::RZLoadingGameBattleMapData::create());
    }
}

void RZGameBattleMap::insertWaitingData(LoadingData* opener) {
    // If the next page is already loading, the news open there.
    if (state_ == State::Left) {
        LoadingLayer::pushLayer(opener, true);
    } else {
        screens_.add(opener);
    }
}

// Opens at once instead of waiting in `screens_`, and isn't noted in `shown_`.
void RZGameBattleMap::showGiftBox(LoadingData* opener) {
    LoadingLayer::showLayer(opener, this);
}

void RZGameBattleMap::open(const MapScreens::Screen& screen) {
    // `update` waits until this opener has closed before it goes on to the next screen.
    shown_ = screen.opener.get();
    // The result comes after the fight, and can lead to another one.
    patience_ = kShortPatience;
    // Only adds to the flag: another screen that opens in between must not end the wait for a
    // result.
    isResultDue_ |= screen.kind == MapScreens::Kind::ChosenFight;
    // Relies on the order of the enum. `Fight` and the kinds declared after it open with the zoom
    // into the map, the ones before it as popups. Keep that in mind when adding a kind.
    const bool isFight = screen.kind >= MapScreens::Kind::Fight;
    if (isFight) {
        makepushSceneAction(screen.opener.get());
    } else {
        LoadingLayer::showLayer(screen.opener.get(), this);
    }
}

bool RZGameBattleMap::isWaitingForServer() const {
    using RoleState = RZ::RZGameBattleMapRole::State;
    if (state_ != State::OnRoad) return false;
    // In these cases the next step has to come from the server: the hero has no place yet, his
    // walk has been requested, or he has arrived. `silence_` measures how long that takes.
    return !role_ || role_->getState() == RoleState::Asking || role_->getState() == RoleState::Arrived;
}

// --- The player's position

void RZGameBattleMap::placeRole(const RZ::LoadMapMonstersDataResponse& monsters) {
    info_->setMapMonsterData(monsters.pointDatas);
    // Null if the road has no such point. Suppose that no hero stands here yet and the player is
    // returning: place 0 puts him at the start, but an unknown place such as 57 counts as lost.
    // With a hero already on the road, an unknown place changes nothing.
    RZ::RZFootPoint* location = info_->getFootPoint(monsters.location);
    // Some servers tell no place until the player has walked.
    const bool isAtStart = !isReturning_ || monsters.location <= 0;
    if (!location && !role_ && isAtStart) location = info_->getStartFootPoint();
    if (!location) return role_ ? void() : giveUpLostPlace();
    // Comes before the early return, since new data for the points has just been set, and the
    // hero's own place has to be empty even if he hasn't moved.
    location->isEmpty = true;
    // If the hero already stands there, his role is kept, together with a walk that he may have
    // begun.
    if (role_ && &role_->getCurrentFootPoint() == location) return;
    info_->resumeAt(*location);
    if (role_) {
        // The role is new, but the figure stays. `standAt` also cancels a running walk, whose end
        // would otherwise call `endJump` on a role that hasn't walked.
        role_ = std::make_unique<RZ::RZGameBattleMapRole>(*info_, *location);
        return walker_->standAt(*location);
    }
    const bool isNewcomer = RZ::player().exp == 0 && RZ::player().level <= 2;
    if (location == info_->getStartFootPoint() && isNewcomer) {
        // The awards may come after the map.
        schedule("gift", [this](float) {
            // Checked again in each frame until the awards have come; then the timer ends itself,
            // so the gift is shown once.
            if (!RZ::awards().isLoginAwardReady()) return;
            unschedule("gift");
            showContinueGift();
        });
    }
    role_ = std::make_unique<RZ::RZGameBattleMapRole>(*info_, *location);
    walker_ = MapWalker::create(board_, *location);
    // Comes last, because the arrows read `role_` and `controls_`. Once is enough: they go through
    // the member each time, so they also follow a role that replaces this one.
    showDirections();
}

void RZGameBattleMap::giveUpLostPlace() {
    // The answer can arrive after the stage has ended or the page has been left; there is nothing
    // to give up then.
    if (state_ != State::OnRoad) return;
    // Added before `leaveNow`, which hands the waiting news to the next page. The player thus
    // reads this above the areas, and not on a road without a hero.
    screens_.add(LoadingWaringData::create({.title = getLanguageText(Tip::Notice),
                                            .message = "这里的路已经改了，请重新出发。",
                                            .okButton = getLanguageText(Tip::Confirm),
                                            .cancelButton = ""}));
    leaveNow(kGiveUp, LoadingAreaData::create());
}

void RZGameBattleMap::showContinueGift() {
    playEffect("audio/skill_reborn_sound.mp3");
    // The two screens wait in line like other news, so the awards open after the gift box has
    // closed.
    insertWaitingData(LoadingStreamerData::create(kStreamerGiftBox));
    insertWaitingData(LoadingLoginAwardData::create(kLoginAwardDaily));
}

// --- Walking

bool RZGameBattleMap::isCtrlLayerEnabled() const {
    // Each condition stands for something that a new walk would disturb: a hero without a place,
    // an ended stage, the zoom into a fight, a screen about to open. The last one keeps the player
    // from setting out on a road that he has just asked to leave.
    return role_ && state_ == State::OnRoad && !isPushingScene_ && !screens_.isWaiting() && !isAsked(kWorldSwitch);
}

// Shows an arrow for each way on from the hero's place. They are children of the board, so they
// move with the map, and are hidden while the controls have their focus on something else.
void RZGameBattleMap::showDirections() {
    auto* directions = Node::create();
    board_->addChildToMap(directions, MapBoard::kWalker);
    follow(
        directions, [this] { return controls_->getFocus() == RZGameBattleMapCtrlLayer::Focus::None; },
        &Node::setVisible);
    // The arrows depend on these three values: the hero's place, the points he can go to and the
    // selected one. A fourth influence on their look would have to be added here.
    const auto now = [this] {
        return std::tuple(&role_->getCurrentFootPoint(), role_->getNextFootPointList(), role_->getSelectedIndex());
    };
    follow(directions, now, [this](Node* place, const auto& choices) {
        const auto& [from, next, selected] = choices;
        place->removeAllChildren();
        for (int i = 0; i < std::ssize(next); ++i) {
            static const std::map<int, std::string> kNames{{RZ::kDirectionSouthWest, "SW"},
                                                           {RZ::kDirectionNorthWest, "NW"},
                                                           {RZ::kDirectionSouthEast, "SE"},
                                                           {RZ::kDirectionNorthEast, "NE"}};
            const auto name = kNames.find(RZ::calcDirectionFromTileCoord(from->tileCoord, next[i]->tileCoord));
            // Skips a neighbour that lies in none of the four directions. The other arrows keep
            // their index in the full list, which is what `readyToGoForward` expects.
            if (name == kNames.end()) continue;
            const std::string frame = i == selected ? "btn_zone_direction_default_" : "btn_zone_direction_";
            auto* button = createStrokeButton(
                {.frame = frame + name->second + ".png", .costs = true},
                {this, [press = controls_->guarded([this, i](auto*) { readyToGoForward(i); })] { press(nullptr); }});
            // Halfway between the two places: (100, 50) and (160, 80) give (130, 65).
            button->setPosition(
                (board_->positionForTileCoord(from->tileCoord) + board_->positionForTileCoord(next[i]->tileCoord)) *
                0.5f);
            place->addChild(button);
            runBounceHint(button, button->getContentSize().height / 4);
        }
    });
}

void RZGameBattleMap::readyToGoForward(int choice) {
    if (!role_ || role_->isMoving()) return;
    // The roll is capped by the stamina: with 2 left, a 4 becomes 2 steps. With none left it
    // becomes 0, and if the role then makes no request, the branch below offers a way to get more.
    const int stamina = RZ::player().act, die = static_cast<int>(randomInt(1, 4));
    if (const auto walk = role_->readyToGoForward(choice, std::min(die, stamina))) {
        RZ::sendMsg(*walk);
    } else if (stamina < 1 && !role_->getNextFootPointList().empty()) {
        roleActIsNone();
    }
}

void RZGameBattleMap::startToWalk() {
    role_->goForward();
    walker_->walk(role_->getRoute(), [this] {
        constexpr float kLook = 0.5f;
        // Fetched before `endJump`, which may change the role's route.
        RZ::RZFootPoint* goal = role_->getRoute().back();
        role_->endJump();
        // What stood at the goal stays visible for half a second after the arrival. The action
        // runs on the walker, so it doesn't hold up the message below.
        walker_->runAction(engine::Sequence::create(engine::DelayTime::create(kLook),
                                                    engine::CallFunc::create([goal] { goal->isEmpty = true; })));
        const auto arrive = [goal] { RZ::sendMsg(RZ::ArrivedAtTheLocationRequest{goal->getIndex()}); };
        if (!isAsked(kWorldSwitch)) return arrive();
        // During the walk, the player has asked to change to other worlds. His arrival is reported only if the server
        // refuses the change, since he then stays on this road.
        schedule("arrive", [this, arrive](float) {
            // Still waiting for the answer, or the change has gone through and the player is no
            // longer on a stage. In the second case the timer never gets to `arrive`, and the old
            // road's arrival stays unreported.
            if (isAsked(kWorldSwitch) || !RZ::player().getIsAtWar()) return;
            unschedule("arrive");
            arrive();
        });
    });
}

// Two errors lead to something that the player can do about them; others only rise as a short
// text.
void RZGameBattleMap::processErrorMessage(const RZ::ErrorOperationUnit& error) {
    constexpr int kNoStamina = 110002, kAllHaveFallen = 130001;
    if (error.errorID == kNoStamina) return roleActIsNone();
    if (error.errorID == kAllHaveFallen) return controls_->helpFallen();
    RZTipHelper::rise(error, this);
}

void RZGameBattleMap::roleActIsNone() {
    // Set even if no dialog opens. It stops `autoTouchUpdate`, which would otherwise run into the
    // same lack of stamina every three seconds.
    isWaitingActItem_ = true;
    // The player has just used an item, perhaps one for stamina, and the answer is still to come.
    if (isAsked(kItemUse)) return;
    const engine::Ref<RZItemUserData> beer = RZ::bag().getItemUserDataById(Item::Beer);
    // Whether there is a beer is decided as the dialog opens, and the button acts on that: it uses
    // the one found then, or leads to the shop.
    const auto drink = whileAlive(this, [this, beer, hasBeer = beer->count > 0] {
        if (!hasBeer) return LoadingLayer::pushScene(LoadingShopData::create());
        useItem({.itemGuid = beer->guid});
    });
    LoadingLayer::showLayer(LoadingWaringData::create({.kind = kWarningNoEnergy,
                                                       .title = getLanguageText(Tip::Notice),
                                                       .message = getLanguageText(NoStaminaLeft),
                                                       .data = beer,
                                                       .okButton = getLanguageText(Tip::Use),
                                                       .cancelButton = getLanguageText(Tip::Cancel)},
                                                      drink),
                            this);
}

void RZGameBattleMap::swapFighters(const RZFightUnitData& chosen) {
    // The dialog may still be open when the stage has ended.
    if (state_ != State::OnRoad) return;
    // The cards are swapped by the handler in `listenToTeam`, which also handles swaps that this page hasn't requested.
    const auto tell = [this](const RZ::ChangeFightCardPositionResponse& swap) {
        // Only a refusal is dealt with here, so a successful swap isn't handled twice.
        if (!swap.isSuccess) processErrorMessage(swap.errorUnit);
    };
    ask(RZ::ChangeFightCardPositionRequest{static_cast<std::uint8_t>(chosen.index)},
        {.key = kFighterSwap, .answers = {tell}});
}

void RZGameBattleMap::useItem(const RZ::UseItemRequest& request) {
    const auto tell = [this](const RZ::UseItemResponse& use) {
        if (!use.isSuccess) processErrorMessage(use.errorUnit);
    };
    // Under this key, `roleActIsNone` can see that an item is in use, and holds back its dialog.
    ask(request, {.key = kItemUse, .answers = {tell}});
}

void RZGameBattleMap::rolePropChangeEvent(const char* icon, int value) {
    // Values may change before the server has placed the hero, and then there is nothing for the
    // number to rise from.
    if (!walker_) return;
    auto* number = RZFlyNumber::create(icon, value, true, kFlyNumberRise, {});
    number->setPosition(walker_->getPosition() + engine::Point{0, walker_->getBoundingBox().size.height * 0.6f});
    board_->addChildToMap(number, MapBoard::kClouds);
    number->startAnimation();
}

void RZGameBattleMap::itemAward(const RZ::AwardUnit& award) {
    // Coins only rise as a number above the hero, so they don't interrupt the walk; other items
    // open screens that wait for their turn.
    if (award.type != ThingKind::Item) return;
    if (award.itemID == Item::Coins) {
        // Shows the count without its `firstCount`: 500 and 100 give 400. The subtraction is done
        // in 64 bits, before the result is bounded for display.
        return rolePropChangeEvent("ico_g.png", boundedNumber(std::int64_t{award.count} - award.firstCount));
    }
    for (LoadingData* opener : showAwards({award})) insertWaitingData(opener);
}

// Called by the timer from `build`. It takes a step for the player only if he has chosen that, has
// reached level 10, and nothing asks for his attention: no lack of stamina, no announced rivals,
// no open layer, no focus of the controls.
void RZGameBattleMap::autoTouchUpdate() {
    constexpr int kLowestLevel = 10;
    if (!RZ::preferences().autoForward || RZ::player().level < kLowestLevel) return;
    if (isWaitingActItem_ || isPVPWordsShowing_ || offer_.get()) return;
    if (!isCtrlLayerEnabled() || controls_->getIsShowLayer()) return;
    if (controls_->getFocus() == RZGameBattleMapCtrlLayer::Focus::None) readyToGoForward();
}

// --- Fights

void RZGameBattleMap::makepushSceneAction(LoadingData* battle) {
    constexpr float kZoom = 1.5f, kSeconds = 0.8f;
    // Until the zoom is over, this blocks the controls and makes `isFightDue` true, so the player
    // can neither walk on nor leave in between.
    isPushingScene_ = true;
    // The function at the end holds a reference to the opener, because the caller's own one is
    // gone long before the 0.8 seconds have passed.
    board_->runAction(engine::Sequence::create(engine::EaseIn::create(engine::ScaleTo::create(kSeconds, kZoom), 2),
                                               engine::CallFunc::create([this, battle = engine::Ref(battle)] {
                                                   isPushingScene_ = false;
                                                   // Undone just before the fight covers the map, so
                                                   // that the map has its normal size when the player
                                                   // comes back.
                                                   board_->setScale(1);
                                                   LoadingLayer::pushScene(battle.get());
                                               })));
}

void RZGameBattleMap::showFightAgainstWords(int pvpType) {
    // Keeps `autoTouchUpdate` from walking on while the rivals are being announced.
    isPVPWordsShowing_ = true;
    const bool isLoot = pvpType == PVPType::Looter;
    auto* banner = RZStreamerSprite::createWithNone("streamer_red_bar.png", isLoot ? "" : "string_dz.png");
    banner->setTag(kBannerTag);
    banner->showOn(this);
    if (isLoot) playEffect("audio/loot.mp3");
    if (isLoot) {
        banner->loot();
    } else {
        banner->comeOn();
    }
}

LoadingData* RZGameBattleMap::openRivals(const engine::Ref<RZPVPRivalUserData>& rivals) {
    LoadingData* opener = LoadingFightAgainstData::create(rivals);
    // Closing the choice without confirming it also ends the matter for the server, which would
    // otherwise go on expecting a fight.
    opener->closeFunc = [](int result) {
        if (result != Closing::Confirmed) RZ::sendMsg(RZ::EndPVPFightRequest{});
    };
    offer_ = opener;
    // A newer offer takes the place of one that is still waiting, so the player doesn't get to
    // choose from outdated rivals.
    screens_.remove(MapScreens::Kind::Rivals);
    // The banner appears at once. The choice of rivals opens when the banner and earlier screens have gone.
    if (!rivals->isNext) showFightAgainstWords(rivals->PVPType);
    screens_.add(opener, MapScreens::Kind::Rivals);
    return opener;
}

// --- The end

void RZGameBattleMap::clearZone(const RZ::ClearZoneSceneResponse& end) {
    // Ignores a second message about the end, and one that comes after the player has left.
    if (state_ != State::OnRoad) return;
    // From now on, `goOn` leads back by itself as soon as the last waiting screen has closed.
    state_ = State::Over;
    // Has to come before the loop, so that it affects what was waiting on the road and not the
    // screens about the end.
    screens_.endStage();
    for (LoadingData* opener : showStageEnd(end, *row_)) screens_.add(opener);

    auto* banner = RZStreamerSprite::createWithNone("streamer_red_bar.png");
    // With this tag, the banner holds back the screens added above until it has gone.
    banner->setTag(kBannerTag);
    banner->delay = 1;
    banner->showOn(this);
    banner->pass();
}

void RZGameBattleMap::returnMainScene() {
    enum { Prepare = 1, Areas };
    // Without word from the server about what comes next, the type is 0. The player then goes to
    // the hub, or to the areas if he has no home yet.
    const int type = nextZone_ ? nextZone_->type : 0;
    if (type == Prepare) {
        engine::Ref<RZMapUserData> stage = RZZoneUserData::sharedInstance()->getMapByResID(nextZone_->zoneMapId);
        // The next stage may not be among the player's data yet, so it is then made from its id
        // alone.
        if (!stage) stage = RZMapUserData::createWithIDC(nextZone_->zoneMapId);
        return leaveZone(kGoHome, LoadingPrepareData::create(stage));
    }
    const bool toAreas = type == Areas || !RZ::player().hasHome();
    leaveZone(kGoHome, toAreas ? LoadingAreaData::create() : LoadingMainData::create());
}

bool RZGameBattleMap::isFightDue() const {
    // A place without links is the end of the road. While the hero stands there and the stage
    // isn't over, its last fight is still to come.
    const bool isEndDue = state_ == State::OnRoad && role_ && role_->getCurrentFootPoint().links.empty();
    return isPushingScene_ || isEndDue || isFightComing() || isResultDue_ || screens_.isFightWaiting();
}

// Leaves at once if no fight is due. Otherwise the wish is stored, and `goOn` carries it out when
// the fights are through or patience runs out.
void RZGameBattleMap::leaveZone(LeaveType type, LoadingData* next) {
    if (!isFightDue()) return leaveNow(type, next);
    // Pressing the button again doesn't extend the wait, but the player may still give up the stage.
    if (!departure_) patience_ = kShortPatience;
    // Giving up replaces an earlier wish, and not the other way round: "go home" followed by "give
    // up" gives up the stage, while "give up" followed by "go home" still does.
    if (!departure_ || type == kGiveUp) departure_ = Departure{type, next};
}

void RZGameBattleMap::leaveNow(LeaveType type, LoadingData* next) {
    // The server hears about the departure here, so whoever calls `makeWayFor` directly changes
    // the page without leaving the stage.
    if (type == kGiveUp) {
        giveUpStage();
    } else {
        RZ::sendMsg(RZ::LeaveZoneSceneRequest{static_cast<std::uint8_t>(type)});
    }
    makeWayFor(next);
}

void RZGameBattleMap::makeWayFor(LoadingData* page) {
    LoadingLayer::replaceOnceRead(this, page);
    // Set before anything else can arrive, so that `insertWaitingData` sends later news to the
    // page that is now loading.
    state_ = State::Left;
    // Not earlier: `page` may be the very opener that `departure_` holds, so it is let go only
    // after it has been passed on.
    departure_.reset();
    // The news show things that the player has already got, so they open on the next page.
    for (const auto& opener : screens_.takeNews()) LoadingLayer::pushLayer(opener.get(), true);
}
