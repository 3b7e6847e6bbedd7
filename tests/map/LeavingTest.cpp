/*
 * Tests the ways off a map: a stage's end, going home, giving up, and entering an event from a
 * page above the map. Most cases delay, refuse or swallow a server answer, so that two things
 * overlap, and then check which one the player sees first. Faults and chosen answers stay on the
 * server until they are cleared, and an unfinished stage stays with the player, so loops over
 * several cases tidy up both at the end of a round. The texts on the screen serve as evidence of
 * the page that is open.
 */
#include "Component/RZConfirmSprite.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "UserData/RZRoleUserData.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/home/Openers.h"
#include "tests/map/MapTest.h"

namespace {

using practice::Fault;

constexpr int kStage = 22010102;

/// Tests when the game closes a page by itself, and what happens to an unfinished road when the player leaves the map.
class LeavingTest : public MapTest {
protected:
    /// Opens the events' page over a map while the towers are open. The towers are an event with its own areas.
    void openEvents(bool isWalking = false) {
        enterMap(kStage);
        playOn(60);
        if (isWalking) {
            map()->readyToGoForward();
            // The walk must have begun before the page covers the map, or the tests of an
            // interrupted walk would start with a standing figure.
            ASSERT_TRUE(comes([] { return map()->getRole()->getState() == RZ::RZGameBattleMapRole::State::Walking; }));
        }
        server().runCommand("clock 1930");
        // The page is pushed, not swapped in, so the map stays below it and the return button
        // leads back there.
        LoadingLayer::pushScene(LoadingActivityShowData::create());
        settle();
    }
    /// Asks the server to let the player into the towers. By default, the answer comes late.
    void setOut(Fault fault = Fault::Slow) {
        // The fault has to be set before the second tap sends the request. The helper then returns
        // ahead of the late answer, which leaves the caller time to act.
        server().setFault("SwitchGameZoneData", fault, std::chrono::seconds(4));
        play("tap \"进入\"\nwait 1\ntap \"是\"\nwait 0.7");
    }

    // The same message as a plain stage's end, but its first byte is 1 instead of 0 and a reward
    // follows. The client announces that reward with kSoupText.
    const practice::Fields clearedWithSoup =
        practice::readFields("flag:0 byte:1 { byte:2 int32:30013101 int32:1 int32:3 } byte:0 byte:0");
};

TEST_F(LeavingTest, APageStaysOpenUntilItsMessageIsRead) {
    // Each case opens a page, gives it a reason to close, and tells how to see that it has closed.
    const struct {
        const char* name;
        std::function<void()> open, leave;
        std::function<bool()> hasLeft;
    } cases[] = {
        {"a stage's end", [this] { enterMap(kStage); },
         [] {
             server().push("player", message::ClearZoneScene, practice::Fields().flag(false).byte(0).byte(0).byte(0));
         },
         [] { return !map(); }},
        {"a fight's end",
         [this] {
             enterMap(kStage);
             playOn(60);
             server().runCommand("fight player 22010101");
             // The fight has to be on the screen before the message is shown above it. It ends
             // without help, so this case has nothing to do in leave.
             ASSERT_TRUE(comes([] { return LoadingLayer::isPopScene(); }));
             settle();
         },
         [] {}, [] { return map() && map()->isRunning(); }},
        {"the end of an event",
         [this] {
             server().runCommand("clock 1930");
             // This open is the fixture's method, not the member of the struct above.
             open(LoadingAreaData::create());
         },
         [] { RZ::sendMsg(RZ::SwitchGameZoneDataRequest{}); }, [] { return shows("第一灯塔"); }},
    };
    for (const auto& [name, open, leave, hasLeft] : cases) {
        SCOPED_TRACE(name);
        open();
        RZConfirmSprite::show("充值成功");
        leave();
        // Passes only if the message is still there when the whole wait is over. Popups that open
        // meanwhile are closed, so they can't be what holds the page back.
        EXPECT_FALSE(comes(
            [&] {
                if (RZBaseLayer* above = popup()) above->doLeave(1);
                return !shows("充值成功");
            },
            60));
        // Reading the message is what releases the page, which must now close within a short time.
        tap("确定");
        EXPECT_TRUE(comes(hasLeft, 10));
        settle();
    }
}

/// The player's saved position isn't on the stage's road any more. This can happen after an update that has changed the
/// map.
TEST_F(LeavingTest, AStageWhoseRoadHasChangedIsGivenUp) {
    enterMap(kStage);
    playOn(60);
    // Going home doesn't end the stage: the server keeps the journey, and the next step can move
    // its saved place off the road.
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
    settle();
    onServer([](practice::Player& player) { player.journey->location = 1; });
    LoadingLayer::replaceScene(RZ::RZLoadingGameBattleMapData::create());
    ASSERT_TRUE(comes("这里的路已经改了"));
    settle();
    shoot("map-lost-place");
    tap("确定");
    ASSERT_TRUE(comes([] { return !map(); }, 10));
    settle();
    // The journey must be gone on the server as well as on the client, or the player would be led
    // back to the same lost place.
    onServer([](practice::Player& player) { EXPECT_FALSE(player.journey); });
    EXPECT_FALSE(RZ::player().getIsAtWar());
    enterMap(22010101);
}

TEST_F(LeavingTest, TheMapIgnoresTapsWhileAnEventIsBeingEntered) {
    openEvents();
    setOut();
    play("tap \"btn_return.png\"");
    // The map has to be in front again while the answer is still on its way, since that gap is
    // what the taps below aim at.
    ASSERT_TRUE(comes([] { return map() && map()->isRunning(); }));
    settle();
    ASSERT_TRUE(map()) << "the map had already closed before the test could tap it";
    // One tap would start a walk and the other would open the shop. Either would get in the way of
    // the event that is about to open.
    play("tap \"mbtn_go_no.png\"\ntap \"btn_shop.png\"\nwait 0.2");
    EXPECT_FALSE(map()->getRole()->isMoving());
    EXPECT_TRUE(map()->isRunning());
    EXPECT_TRUE(comes("第一灯塔"));
}

TEST_F(LeavingTest, EnteringAnEventEndsAWalk) {
    openEvents(true);
    // The answer comes after the return to the map, where the interrupted walk is still
    // unfinished. The event has to open nevertheless.
    setOut();
    play("tap \"btn_return.png\"");
    EXPECT_TRUE(comes("第一灯塔"));
}

TEST_F(LeavingTest, AWalkContinuesIfTheEventCantBeEntered) {
    openEvents(true);
    setOut(Fault::Refuse);
    play("tap \"btn_return.png\"");
    // The refusal must not leave the figure stuck between two points: it has to arrive, and the
    // controls have to work again.
    ASSERT_TRUE(comes([] { return map()->getRole()->getState() == RZ::RZGameBattleMapRole::State::Arrived; }, 4));
    playOn(1);
    EXPECT_TRUE(comes([] { return map()->isCtrlLayerEnabled() && !map()->getRole()->isMoving(); }, 12));
    EXPECT_EQ(RZ::player().mapInfoID, kStage);
    // The player tries once more.
    server().clearFaults();
    LoadingLayer::pushScene(LoadingActivityShowData::create());
    settle();
    play("tap \"进入\"\nwait 1\ntap \"是\"");
    EXPECT_TRUE(comes("第一灯塔"));
}

TEST_F(LeavingTest, AnEventOpensOnlyAfterThePlayerHasClosedAllMessages) {
    const struct {
        const char* name;
        // The message waits for the player either on the map, after he has closed the events'
        // page, or on that page itself.
        const char* wayBack;
    } cases[] = {{"on the road", "tap \"btn_return.png\""}, {"on the page above it", "wait 0.1"}};
    for (const auto& [name, wayBack] : cases) {
        SCOPED_TRACE(name);
        openEvents();
        server().push("player", message::CardBagFull, practice::Fields());
        run(10);
        setOut();
        play(wayBack);
        EXPECT_TRUE(comes("卡牌太多"));
        // Long enough for the late answer to arrive. The event must keep waiting behind the unread
        // message.
        run(300);
        EXPECT_TRUE(shows("卡牌太多"));
        tap("确定");
        EXPECT_TRUE(comes("第一灯塔"));
        server().clearFaults();
        // Sent without a zone, the request leads out of the towers again, so the next case can
        // enter the map.
        RZ::sendMsg(RZ::SwitchGameZoneDataRequest{});
        settle();
    }
}

TEST_F(LeavingTest, AnEventStillOpensAfterAVisitToTheShop) {
    openEvents();
    setOut();
    // The answer arrives while the shop is open. The first return closes the shop and the second
    // the events' page.
    play("tap \"btn_shop.png\"\nwait 6\ntap \"btn_return.png\"\nwait 2\ntap \"btn_return.png\"");
    EXPECT_TRUE(comes([] { return shows("第一灯塔"); }, 10));
}

/// While the events' page covers the map, the map's timers are paused. Its popups and fights must still come before the
/// event.
TEST_F(LeavingTest, MessagesRewardsAndFightsComeBeforeAnEventOpens) {
    // Holds the same reward as clearedWithSoup, so both can be recognised by the same text.
    const practice::Fields lostWithSoup = practice::readFields(
        "byte:1 { text:a int32:12011070 text:raven int32:20 int16:0 int32:0 int32:100 text:- byte:0 text:a } flag:0 "
        "byte:1 byte:0 byte:1 { byte:2 int32:30013101 int32:1 int32:3 } flag:0");
    const struct {
        const char* name;
        bool isChallenging;
        std::function<void()> happens;
        const char* text;
    } cases[] = {
        {"news", false, [] { server().push("player", message::CardBagFull, practice::Fields()); }, "卡牌太多"},
        {"a stage's rewards", false, [&] { server().push("player", message::ClearZoneScene, clearedWithSoup); },
         kSoupText},
        {"a fight that is on its way", true, [] {}, kSoupText},
        {"a fight that has come", true, [this] { run(240); }, kSoupText},
    };
    for (const auto& [name, isChallenging, happens, text] : cases) {
        SCOPED_TRACE(name);
        enterMap(kStage);
        playOn(60);
        if (isChallenging) {
            server().runCommand("rivals player");
            ASSERT_TRUE(comes("对战 1/3"));
            run(60);
            // The delay decides between the last two cases: without a pause the page covers the
            // map while the fight is still on its way, and after run(240) the fight is already
            // waiting.
            server().setFault("ChoosePVPTarget", Fault::Slow, std::chrono::seconds(4));
            server().setFault("EndFight", Fault::Slow, std::chrono::seconds(1));
            // The server's own result is replaced, so the outcome and the reward don't depend on
            // how the fight goes.
            server().choose("EndFight", practice::instead(message::PVPFightResult, lostWithSoup));
            tap("挑战");
        }
        LoadingLayer::pushScene(LoadingActivityShowData::create());
        settle();
        happens();
        run(30);
        play("tap \"进入\" 2");
        bool isTold = false;
        const auto isThere = [] { return !map() && !popup() && shows("重敲"); };
        EXPECT_TRUE(comes([&] {
            // The text is looked for before the popup is closed, and the flag remembers it,
            // because it is gone by the time the event opens. An event that opens too early leaves
            // the flag false, and the wait fails.
            isTold |= shows(text);
            if (RZBaseLayer* open = popup()) open->doLeave(1);
            return isTold && isThere();
        }));
        EXPECT_TRUE(isTold);
        settle();
        EXPECT_TRUE(isThere());
        server().clearFaults();
        server().choose("EndFight", {});
        // The stage was never finished, so it is dropped on the server and on the client before
        // the next case enters it again.
        onServer([](practice::Player& player) { player.journey.reset(); });
        RZ::player().setIsAtWar(false);
    }
}

/// Only the map can start a rematch. If another page offered it, the player would pay for a rematch that never starts.
TEST_F(LeavingTest, ARematchIsOfferedOnTheMapBeforeAnEventOpens) {
    enterMap(kStage);
    playOn(60);
    onServer([](practice::Player& player) {
        // With one hit point each, the player's cards are sure to lose, and a rematch is offered
        // after a defeat.
        for (practice::Card& each : player.cards) each.hp = 1;
    });
    server().runCommand("rivals player");
    play("until \"对战 1/3\"\nwait 1\ntap \"挑战\"\nuntil \"这一场输了\" 320 480 320 480\nwait 1");
    // The answer is held back until the events' page covers the map, so the offer can't appear
    // before the player has left the road.
    server().setFault("EndFight", Fault::Slow, std::chrono::seconds(3));
    tap("确定");
    ASSERT_TRUE(comes([] { return map()->isRunning(); }));
    LoadingLayer::pushScene(LoadingActivityShowData::create());
    settle();
    play("wait 4\ntap \"进入\" 2\nuntil \"要再来一次吗\"\nwait 1\ntap \"再战\"");
    // A scene above the map shows that the rematch has really started.
    EXPECT_TRUE(comes([] { return LoadingLayer::isPopScene(); }, 10));
}

/// The player asks to go home every second, while the answer to his last step is late or missing.
TEST_F(LeavingTest, GoingHomeWaitsForTheStagesRewards) {
    for (const Fault fault : {Fault::Slow, Fault::Silent}) {
        SCOPED_TRACE(static_cast<int>(fault));
        enterMap(kStage);
        onServer([](practice::Player& player) { player.journey->waiting.clear(); });
        const auto isAtTheEnd = [] { return map()->getRole()->getCurrentFootPoint().links.empty(); };
        // Called repeatedly, this takes one step whenever the map is idle. While the figure moves
        // or the controls are locked, it just checks for the end of the road, so the wait can
        // finish before the last answer has come.
        ASSERT_TRUE(comes([&] {
            if (RZBaseLayer* open = popup()) open->doLeave(1);
            if (!map()->isRunning() || !map()->isCtrlLayerEnabled() || map()->getRole()->isMoving())
                return isAtTheEnd();
            RZ::player().act = 1;
            const auto& next = map()->getRole()->getNextFootPointList();
            // A point without links is the end of the road. The fault is set just before that
            // step, so the earlier ones get normal answers.
            if (next.front()->links.empty()) {
                server().setFault("ArrivedAtTheLocation", fault, std::chrono::seconds(2));
                server().choose("ArrivedAtTheLocation", practice::instead(message::ClearZoneScene, clearedWithSoup));
            }
            map()->readyToGoForward();
            return false;
        }));
        bool isTold = false;
        int frames = 0;
        EXPECT_TRUE(comes([&] {
            // The counter rises at each call, and he asks at calls 0, 60, 120 and so on, provided
            // that the map is there and its controls work.
            const bool asks = frames++ % 60 == 0 && map() && map()->isCtrlLayerEnabled();
            if (asks) map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
            if (RZBaseLayer* open = popup()) {
                isTold |= shows(kSoupText);
                open->doLeave(1);
            }
            return !map();
        }));
        // A late answer still brings the rewards before he leaves. A silent server brings none,
        // and he has to get home without them.
        EXPECT_EQ(isTold, fault == Fault::Slow);
        EXPECT_TRUE(fault == Fault::Slow || frames < 7 * 60) << "a silent server kept him on the map for too long";
        settle();
        // The offer to continue shows that the stage is still open, which is so only if the server
        // never answered.
        EXPECT_EQ(shows("继续冒险"), fault == Fault::Silent);
        // The answer comes when he is at home.
        server().push("player", message::ClearZoneScene, clearedWithSoup);
        EXPECT_TRUE(comes([] { return !shows("继续冒险"); }, 5)) << "the stage is still his";
        server().clearFaults();
        server().choose("ArrivedAtTheLocation", {});
        RZ::player().setIsAtWar(false);
    }
}

TEST_F(LeavingTest, AStageCanBeGivenUpDuringAnUnansweredChallenge) {
    enterMap(kStage);
    playOn(60);
    server().runCommand("rivals player");
    ASSERT_TRUE(comes("对战 1/3"));
    run(60);
    // The challenge never gets an answer, so giving up has to work while the map is still waiting
    // for one.
    server().setFault("ChoosePVPTarget", Fault::Silent);
    play("tap \"挑战\"\nwait 1.5");
    play("tap \"menu_menu.png\"\nwait 0.5\ntap \"放弃\"\nwait 1\ntap \"是\"");
    RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
    ASSERT_TRUE(comes([] { return !map(); }, 20));
    settle();
    EXPECT_FALSE(RZ::player().getIsAtWar());
    // At home there must be no offer to continue, as the stage was given up and not just left.
    EXPECT_FALSE(shows("继续冒险"));
}

TEST_F(LeavingTest, WhatComesAfterAStagesEndOpensAfterItsRewards) {
    enterMap(kStage);
    playOn(60);
    server().push("player", message::ClearZoneScene, clearedWithSoup);
    server().push("player", message::CardBagFull, practice::Fields());
    ASSERT_TRUE(comes(kSoupText));
    // Closing the rewards makes room for the next message, which came right behind them and had to
    // wait.
    popup()->doLeave(1);
    EXPECT_TRUE(comes("卡牌太多"));
}

TEST_F(LeavingTest, NewsThatComeJustAsThePlayerLeavesOpenOnTheNextPage) {
    enterMap(kStage);
    playOn(60);
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
    // The map is already closing and can't show this any more, so the waiting message has to move
    // on to the next page.
    map()->insertWaitingData(LoadingWaringData::create({.message = "等一等"}));
    EXPECT_TRUE(comes("等一等"));
}

TEST_F(LeavingTest, TheNoticeOfTooManyCardsHasOneButton) {
    enterMap(kStage);
    playOn(60);
    server().push("player", message::CardBagFull, practice::Fields());
    ASSERT_TRUE(comes("确定"));
    settle();
    shoot("map-too-many-cards");
    // The notice asks nothing, so a button for "no" would give the player a choice without a
    // meaning.
    EXPECT_FALSE(shows("否"));
}

}  // namespace
