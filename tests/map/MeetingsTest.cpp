/*
 * Puts fights into a running map through a practice server and checks that they are neither lost
 * nor begun at the wrong moment when a page, a popup, a late answer or the way home comes in
 * between. A test brings the player onto a stage, then sets a fault, gives the server a command or
 * delivers a message by hand, and watches the screen and the server's player data. The place of a
 * fault among the steps matters, as it decides which request is hit. Tests with several rounds
 * leave or reset the stage before the next round enters it.
 */
#include "Data/Ids.h"
#include "Protocol/FightScriptResponse.h"
#include "Protocol/PVPFightResultResponse.h"
#include "UserData/RZRoleUserData.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/home/Openers.h"
#include "Views/shop/Openers.h"
#include "host/driver/Targets.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Session.h"
#include "sample/server/fights/Battle.h"
#include "tests/map/MapTest.h"
#include "tests/support/Nodes.h"

namespace {

using practice::Fault;
using State = RZ::RZGameBattleMapRole::State;

/// Tests fights with enemies and other players on the map, also when they are announced while another page or a popup
/// is open.
class Meetings : public MapTest {
protected:
    /// Walks to a place with an enemy, and stops before the server has announced the fight.
    void walkToAFight() {
        enterMap(22010102);
        // Set after the map has opened. The player still reaches his place, but the news of the
        // fight is held back, which gives the caller time to open a page or leave.
        server().setFault("ArrivedAtTheLocation", Fault::Slow);
        ASSERT_TRUE(comes([&] {
            if (RZBaseLayer* open = popup()) open->doLeave(1);
            const RZ::RZGameBattleMapRole& role = *map()->getRole();
            // Checked before the next throw, so that the player isn't sent on from a place with an
            // enemy. At a place without one this returns false until the role leaves the state.
            if (role.getState() == State::Arrived) return isFight(role.getCurrentFootPoint());
            if (map()->isCtrlLayerEnabled()) map()->readyToGoForward();
            return false;
        }));
    }
    static bool isFight(const RZ::RZFootPoint& point) {
        enum { Monster = 1, Boss };
        // Places without monsters have a null pointer, which must be tested first. Types up to 2
        // count as a fight, so 2 (Boss) passes and 3 doesn't.
        return point.monsters && point.monsters->getMonsterType() <= Boss;
    }
    /// Enters a map and waits until the server offers a fight against one of three other players.
    void meetRivals() {
        enterMap(22010102);
        playOn(60);
        server().runCommand("rivals player");
        ASSERT_TRUE(comes("对战 1/3"));
        run(60);
    }
    // A fight is a scene pushed over the map: the map still exists but has stopped running. Which
    // scene lies on top isn't checked, so the test must have closed its own pages before it relies
    // on this.
    static bool isFighting() { return LoadingLayer::isPopScene() && map() && !map()->isRunning(); }
    void leavePage() {
        engine::Director::shared().popScene();
        settle();
    }
};

TEST_F(Meetings, FightsOnTheMapWaitWhileAnotherPageIsOpen) {
    // Pointers to the create functions, so that the data of a page are made only in the round that
    // opens it.
    for (LoadingData* (*page)() : {&LoadingShopData::create, &LoadingItemData::create, &LoadingMissionData::create,
                                   &LoadingNoticeData::create}) {
        walkToAFight();
        LoadingLayer::pushScene(page());
        settle();
        // The page must be open before the fault is cleared. Otherwise the fight could start on
        // the bare map, and the test would prove nothing.
        server().clearFaults();
        run(120);
        server().runCommand("rivals player");
        run(60);
        EXPECT_FALSE(shows("对战 1/3"));
        leavePage();
        EXPECT_TRUE(comes([] { return isFighting(); }));
        EXPECT_TRUE(comes([] {
            const bool isOffered = shows("对战 1/3");
            // The offer is itself a popup, so closing popups without this check would throw away
            // what the test is waiting for.
            if (RZBaseLayer* open = popup(); open && !isOffered) open->doLeave(1);
            return isOffered;
        }));
        playOn(60);
        // Giving up, unlike going home, ends the stage on the server, so the next round finds an
        // enemy on the road again.
        map()->leaveZone(RZGameBattleMap::kGiveUp, LoadingAreaData::create());
        settle();
    }
}

TEST_F(Meetings, TheMapKnowsHowLongAMeetingLasts) {
    meetRivals();
    EXPECT_GT(map()->getPVPRemainingTime(), 0);
    constexpr int kLonger = 500;
    server().push("player", message::UpdateNumbericValue, practice::Fields().int16(Counter::RivalsTime).int32(kLonger));
    // The new value must be seen first. If the old time was below 500 already, the next check
    // would pass without any countdown.
    ASSERT_TRUE(comes([] { return map()->getPVPRemainingTime() == kLonger; }, 5));
    EXPECT_TRUE(comes([] { return map()->getPVPRemainingTime() < kLonger; }, 5));
    RZ::PVPFightResultResponse result;
    result.isWin = true;
    // Handed straight to the game, without a fight on the server: the result alone must end the
    // meeting and set the time to 0.
    RZ::deliver(result);
    run(5);
    EXPECT_EQ(map()->getPVPRemainingTime(), 0);
}

TEST_F(Meetings, ALateFightOpensOnThePageWhereThePlayerHasAskedForIt) {
    enterMap(22010102);
    playOn(60);
    LoadingLayer::pushScene(LoadingRankListData::create());
    settle();
    server().setFault("ReadyAllianceRank", Fault::Slow, std::chrono::seconds(7));
    // The script goes on until the missing answer is reported, so the fight expected below comes
    // from an answer that arrives after the game has stopped waiting for it.
    play("tap \"挑战\" 2\nuntil \"没有回音\"");
    EXPECT_TRUE(comes("迎战"));
    EXPECT_FALSE(map()->isRunning());
}

TEST_F(Meetings, ARivalAndAMonsterAreBothFought) {
    enterMap(22010102);
    playOn(60);
    server().runCommand("rivals player");
    ASSERT_TRUE(comes("对战 1/3"));
    // Adds the battle at hand to those queued behind it, for example 1 + 1 = 2 once both the
    // monster and the rival are to be fought.
    const auto countBattles = [] {
        std::size_t count = 0;
        onServer([&](const practice::Player& player) { count = player.laterBattles.size() + (player.battle ? 1 : 0); });
        return count;
    };
    // Walks on while the rival's offer is still open, until the server has a battle with a
    // monster. Only then is the rival challenged, so that both fights are pending together.
    ASSERT_TRUE(comes([&] {
        map()->readyToGoForward();
        return countBattles() == 1;
    }));
    run(30);
    tap("挑战");
    ASSERT_TRUE(comes([&] { return countBattles() == 2; }, 5));
    std::vector<std::string> enemies;
    EXPECT_TRUE(comes([&] {
        if (RZBaseLayer* open = popup()) open->doLeave(1);
        onServer([&](const practice::Player& player) {
            const bool isFought = player.battle && player.battle->script;
            // This runs again and again during one fight, so a name is added only when it differs
            // from the last one. The loop ends with two names and no battle left on the server.
            if (isFought && (enemies.empty() || enemies.back() != player.battle->enemyName)) {
                enemies.push_back(player.battle->enemyName);
                EXPECT_TRUE(isFighting() && shows(enemies.back()));
            }
        });
        return enemies.size() == 2 && countBattles() == 0;
    }));
}

TEST_F(Meetings, ASecondFightStartsAfterAFightWithoutAnAnswer) {
    enterMap(22010102);
    playOn(60);
    server().setFault("StartToFight", Fault::Slow, std::chrono::seconds(70));
    // Both fights are announced in one go, so the second is already queued while the first waits
    // 70 seconds for its script.
    server().act("player", [](practice::Session& to) {
        for (const int stage : {22010101, 22010102}) {
            practice::Battle battle = practice::meetMonsters(to.world, to.player(), stage);
            battle.isOnRoad = true;
            practice::announce(to, battle);
        }
    });
    ASSERT_TRUE(comes("没有回音"));
    // The script of the first fight hasn't arrived yet when the second fight requests its own script.
    server().clearFaults();
    tap("确定");
    const auto isSecondFought = [] {
        bool isFought = false;
        onServer([&](const practice::Player& player) {
            // With two fights announced, an empty queue means that the second has become the
            // current one, and its script shows that it has really been requested.
            isFought = player.laterBattles.empty() && player.battle && player.battle->script;
        });
        return isFought;
    };
    ASSERT_TRUE(comes(isSecondFought, 10));
    EXPECT_TRUE(comes([&] {
        if (RZBaseLayer* open = popup()) open->doLeave(1);
        return !isSecondFought();
    }));
    EXPECT_FALSE(shows("没有回音"));
}

/// The player has given the earlier fight up, since its script took too long.
TEST_F(Meetings, TheScriptOfAnEarlierFightIsntPlayed) {
    enterMap(22010102);
    playOn(60);
    server().setFault("StartToFight", Fault::Slow, std::chrono::seconds(6));
    server().runCommand("fight player 22010101");
    const auto isWaiting = [] { return host::findTarget("circlecursor.png").has_value(); };
    ASSERT_TRUE(comes([] { return LoadingLayer::isPopScene() && !LoadingLayer::getIsLoading(); }));
    ASSERT_TRUE(comes(isWaiting));
    run(30);
    RZ::FightScriptResponse earlier;
    // A fighter who belongs to neither side of the awaited fight. If the game took this script for
    // its own, the waiting sign would vanish before the real one arrives.
    earlier.unitDatas.emplace_back().guid = "stranger";
    earlier.unitDatas.back().teamNumber = 2;
    RZ::deliver(earlier);
    run(10);
    EXPECT_TRUE(isWaiting());
    EXPECT_TRUE(comes([&] { return !isWaiting(); }));
}

TEST_F(Meetings, TheBannerAboutARivalShowsEvenIfAPopupIsOpen) {
    enterMap(22010102);
    playOn(60);
    map()->insertWaitingData(LoadingWaringData::create({.message = "等一等"}));
    ASSERT_TRUE(comes("等一等"));
    server().runCommand("rivals player");
    EXPECT_TRUE(comes([] { return host::findTarget("streamer_red_bar.png").has_value(); }, 5));
    run(120);
    // The banner may appear over the popup, but the offer itself has to wait until the popup is
    // closed.
    EXPECT_FALSE(shows("对战 1/3"));
    popup()->doLeave(1);
    EXPECT_TRUE(comes([] { return shows("对战 1/3"); }, 5));
}

TEST_F(Meetings, AGiftBoxDoesNotHoldUpTheQueue) {
    enterMap(22010102);
    playOn(60);
    map()->showGiftBox(LoadingWaringData::create({.title = "礼物"}));
    map()->insertWaitingData(LoadingWaringData::create({.title = "等一等"}));
    // Both texts must be visible at the same moment. If the gift box took a place in the queue,
    // the second dialog would wait behind it.
    EXPECT_TRUE(comes([] { return shows("礼物") && shows("等一等"); }, 5));
}

TEST_F(Meetings, APopupCanBeClosedWhileTheBannerAboutARivalShows) {
    enterMap(22010102);
    playOn(60);
    LoadingLayer::showLayer(LoadingWaringData::create({.message = "等一等"}));
    ASSERT_TRUE(comes("等一等"));
    run(60);
    server().runCommand("rivals player");
    ASSERT_TRUE(comes([] { return host::findTarget("streamer_red_bar.png").has_value(); }, 5));
    run(5);
    poke(host::findTarget("是").value(), 40);
    EXPECT_FALSE(shows("等一等"));
    // Proves that the popup was closed during the banner and not after it had gone.
    EXPECT_TRUE(host::findTarget("streamer_red_bar.png"));
}

TEST_F(Meetings, AFightStillWaitsAfterThePlayerHasGoneHome) {
    walkToAFight();
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
    server().clearFaults();
    settle();
    LoadingLayer::replaceScene(RZ::RZLoadingGameBattleMapData::create());
    // Waits until the map refuses the way home, which shows that it knows of the pending fight.
    // Tapping the home button earlier could really lead home.
    ASSERT_TRUE(comes([] { return map() && map()->getRole() && !map()->canGoHome(); }));
    // The player can't go home either while the map is zooming to the enemies.
    const auto leadsHome = [](const RZControlButton& button) { return button.getFunctionId() == Function::Home; };
    tap(middleOf(*findNode<RZControlButton>(getControls(), leadsHome)));
    EXPECT_TRUE(comes([] { return isFighting(); }));
    playOn(60);
    // The place counts as empty after the fight, so the enemy isn't met a second time.
    EXPECT_TRUE(map()->getRole()->getCurrentFootPoint().isEmpty);
}

TEST_F(Meetings, APaidFightTakesPlaceBeforeThePlayerLeavesTheMap) {
    // A result whose reward is the soup, item 30013101. Its description contains kSoupText, by
    // which the test recognises that the reward was shown.
    const practice::Fields lostWithSoup = practice::readFields(
        "byte:1 { text:a int32:12011070 text:raven int32:20 int16:0 int32:0 int32:100 text:- byte:0 text:a } flag:0 "
        "byte:1 byte:0 byte:1 { byte:2 int32:30013101 int32:1 int32:3 } flag:0");
    // The map is closed either by the server, which clears the stage, or by the player, who goes
    // home. Each way is tried with a late answer and with none.
    for (const auto& [isCleared, fault] :
         {std::pair(false, Fault::Slow), {false, Fault::Silent}, {true, Fault::Slow}, {true, Fault::Silent}}) {
        enterMap(22010102);
        playOn(60);
        server().runCommand("rivals player");
        ASSERT_TRUE(comes("对战 1/3"));
        if (isCleared)
            server().push("player", message::ClearZoneScene, practice::Fields().flag(false).byte(0).byte(0).byte(0));
        run(300);
        server().setFault("ChoosePVPTarget", fault, std::chrono::seconds(4));
        tap("挑战");
        if (!isCleared) map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
        // The slow answer takes 4 seconds and so fits into the 10 allowed, and the fight must
        // begin. Without an answer no fight may begin, and the whole time passes.
        EXPECT_EQ(comes([] { return isFighting(); }, 10), fault == Fault::Slow) << isCleared;
        server().clearFaults();
        server().choose("EndFight", practice::instead(message::PVPFightResult, lostWithSoup));
        bool isTold = false;
        EXPECT_TRUE(comes([&] {
            // Looked up before the popup is closed, and kept, because the text is gone by the time
            // the map has closed.
            isTold |= shows(kSoupText);
            if (RZBaseLayer* open = popup()) open->doLeave(1);
            return !map();
        }));
        EXPECT_EQ(isTold, fault == Fault::Slow) << "the fight's reward wasn't shown, or was shown without a fight";
        server().choose("EndFight", {});
        settle();
        // The game and the server each remember the open stage. Both must forget it, or the next
        // round would not start afresh.
        RZ::player().setIsAtWar(false);
        onServer([](practice::Player& player) { player.journey.reset(); });
    }
}

TEST_F(Meetings, AFightToWhichTheMapIsZoomingIsFoughtBeforeTheStageIsGivenUp) {
    walkToAFight();
    server().clearFaults();
    // Catches the short time in which the map is already on its way to the fight but the fight's
    // scene isn't open yet.
    ASSERT_TRUE(comes([] { return map()->isPushingScene(); }));
    map()->leaveZone(RZGameBattleMap::kGiveUp, LoadingMainData::create());
    EXPECT_TRUE(comes([] { return isFighting(); }, 5)) << "the stage was given up before the fight";
    EXPECT_TRUE(comes([] {
        if (RZBaseLayer* open = popup()) open->doLeave(1);
        return shows("招募");
    })) << "the player didn't get home";
}

/// The server never sends the fight's result.
TEST_F(Meetings, AMissingResultHardlyDelaysTheWayHome) {
    const struct {
        const char* name;
        // Both cases allow about 8 seconds after the fight: 0 + 8 and 6 + 2. The wait must
        // therefore count from the fight, and asking again each second must not restart it.
        int secondsOnRoad, longestWay;
    } cases[] = {{"he asks to go home again and again", 0, 8}, {"he has stayed on the road for a while", 6, 2}};
    for (const auto& [name, secondsOnRoad, longestWay] : cases) {
        SCOPED_TRACE(name);
        meetRivals();
        server().choose("EndFight", practice::without({message::PVPFightResult}));
        tap("挑战");
        ASSERT_TRUE(comes([] { return isFighting(); }));
        ASSERT_TRUE(comes([] {
            if (RZBaseLayer* open = popup()) open->doLeave(1);
            return !isFighting();
        }));
        run(60 * secondsOnRoad);
        for (int seconds = 0; seconds < longestWay && map(); ++seconds) {
            map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
            run(60);
        }
        EXPECT_FALSE(map());
        settle();
    }
}

TEST_F(Meetings, ThePlayerCanGiveUpTheStageWhileGoingHomeIsDelayed) {
    meetRivals();
    server().setFault("ChoosePVPTarget", Fault::Silent);
    tap("挑战");
    // Giving up comes between two wishes to go home, so neither the earlier nor the later one may
    // replace it. The missing journey on the server proves that the stage was given up, since
    // going home would keep it.
    for (const auto way : {RZGameBattleMap::kGoHome, RZGameBattleMap::kGiveUp, RZGameBattleMap::kGoHome}) {
        map()->leaveZone(way, LoadingMainData::create());
        run(10);
    }
    EXPECT_TRUE(comes([] { return !map(); }, 10));
    settle();
    onServer([](practice::Player& player) { EXPECT_FALSE(player.journey); });
}

/// The player returns to the map before the answer arrives that opens the towers.
TEST_F(Meetings, ALateAnswerStillLeadsToTheEventMap) {
    enterMap(22010102);
    playOn(60);
    server().runCommand("clock 1930");
    LoadingLayer::pushScene(LoadingActivityShowData::create());
    settle();
    server().setFault("SwitchGameZoneData", Fault::Slow, std::chrono::seconds(2));
    // The script ends half a second after its last tap, well within the delay of 2 seconds, so the
    // page can be left before the answer arrives.
    play("tap \"进入\"\nwait 1\ntap \"是\"\nwait 0.5");
    leavePage();
    EXPECT_TRUE(comes("第一灯塔")) << "the event map hasn't opened";
}

}  // namespace
