/*
 * Plays whole stages on the map screen against the practice server. The tests change the server's
 * player, push messages or let requests fail, and then check what the screen shows, where the role
 * stands and what RZ::player() holds. The server and the client each keep their own copy of the
 * player, so a test that needs both to agree has to change both. Waiting comes in two kinds:
 * comes() waits until something happens, while run() lets a fixed time pass, mostly to prove that
 * something does not happen.
 */
#include "Data/Ids.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/UseItemRequest.h"
#include "UserData/Awards.h"
#include "UserData/Bag.h"
#include "UserData/News.h"
#include "UserData/Preferences.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/RZDirector.h"
#include "Views/shop/Openers.h"
#include "host/driver/Targets.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Records.h"
#include "tests/map/MapTest.h"
#include "tests/support/Nodes.h"

namespace {

void setHpToMaxDividedBy(int divisor) {
    // This changes the server's cards only. A divisor of 1000 leaves the fighters so weak that
    // they lose the next fight; a divisor of 1 heals them completely.
    PlayerTest::onServer([divisor](practice::Player& player) {
        for (practice::Card& each : player.cards) each.hp = each.hpMax / divisor;
    });
}

/// The name of the picture of the highlighted arrow on the road; empty if no arrow is highlighted.
std::string roadArrow() {
    // The first arrow found is returned, which is enough while one way is highlighted. Tests that
    // tap the result must make sure that the player can choose a way at that moment.
    for (const char* way : {"SW", "NW", "SE", "NE"}) {
        const std::string frame = std::string("btn_zone_direction_default_") + way + ".png";
        if (host::findTarget(frame)) return frame;
    }
    return "";
}

TEST_F(MapTest, AClearedStageLeadsToTheNext) {
    enterMap(22010101);
    const int coins = RZ::player().coin;
    EXPECT_TRUE(walkToTheEnd());
    settle();
    // The name of the next stage is on the screen after the walk.
    EXPECT_TRUE(shows("断树营地"));
    EXPECT_GT(RZ::player().coin, coins);
    EXPECT_FALSE(RZ::player().getIsAtWar());
}

TEST_F(MapTest, GoingHomeKeepsThePlayersPlaceOnTheRoad) {
    enterMap(22010102);
    map()->readyToGoForward();
    comes([] { return !map()->getRole()->isMoving(); });
    playOn(60);
    // The index is kept instead of the point's address, because the map is left and built again
    // before the comparison.
    const int place = map()->getRole()->getCurrentFootPoint().getIndex();
    EXPECT_NE(place, map()->getInfo().getStartFootPoint()->getIndex());
    // Leaving with kGoHome doesn't give up the stage, so entering it again must continue at the
    // same place and not at the start.
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
    settle();
    enterMap(22010102);
    EXPECT_EQ(map()->getRole()->getCurrentFootPoint().getIndex(), place);
}

TEST_F(MapTest, TheServerCanMoveThePlayerAndHisMissionsGoal) {
    enterMap(22010102);
    RZ::RZFootPoint* const start = map()->getInfo().getStartFootPoint();
    RZ::RZFootPoint* const there = start->links.front()->links.front();
    // He is moved forward first and then back, because going back must also reopen the road that
    // was closed behind him. The last walk of this test depends on that.
    for (const RZ::RZFootPoint* place : {there, start}) {
        // The server's own record has to match the pushed place, or it would go on counting from
        // the old one when he walks again.
        onServer([&](practice::Player& player) { player.journey->location = place->getIndex(); });
        server().push("player", message::LoadMapMonstersData, practice::Fields().int16(0).int32(place->getIndex()));
        server().push("player", message::UpdateMissionPoints, practice::Fields().byte(1).int32(place->getIndex()));
        EXPECT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() == place; }, 5));
        EXPECT_TRUE(comes([&] { return place->isMissionPoint; }, 5));
        const auto& road = map()->getInfo().getAllFootPoints();
        // Exactly one point may carry the mark, so the goal of the first round must have been
        // cleared in the second.
        EXPECT_EQ(std::ranges::count_if(road, [](const auto& point) { return point->isMissionPoint; }), 1);
    }
    playOn(60);
    map()->readyToGoForward();
    EXPECT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() != start; }, 10));
}

TEST_F(MapTest, MusicPausesWhenAPageCoversTheOverview) {
    enterMap(22010101);
    map()->showOverview();
    // The overview has already paused the director. The page on top of it must not end this pause.
    LoadingLayer::pushScene(LoadingItemData::create());
    settle();
    EXPECT_TRUE(RZDirector::sharedDirector()->getIsPause()) << "the map's music still plays";
}

TEST_F(MapTest, TheOverviewPausesTheWalk) {
    enterMap(22010102);
    const RZ::RZFootPoint* start = &map()->getRole()->getCurrentFootPoint();
    map()->readyToGoForward();
    // The walk must have started before the overview opens, or there would be nothing to pause.
    ASSERT_TRUE(comes([] { return map()->getRole()->getState() == RZ::RZGameBattleMapRole::State::Walking; }));
    map()->showOverview();
    // A challenge arrives during the pause. It has to be held back as well, and shows only after
    // the overview is closed.
    server().runCommand("rivals player");
    run(300);
    // The walk stays paused after the player has opened and closed a page over the overview.
    LoadingLayer::pushScene(LoadingItemData::create());
    settle();
    play("tap \"btn_return.png\"");
    settle();
    run(300);
    EXPECT_EQ(&map()->getRole()->getCurrentFootPoint(), start);
    EXPECT_FALSE(shows("对战 1/3"));
    EXPECT_TRUE(RZDirector::sharedDirector()->getIsPause());

    // This tap closes the overview, after which both the challenge and the interrupted walk must
    // go on.
    play("tap 320 60");
    EXPECT_TRUE(comes("对战 1/3"));
    EXPECT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() != start; }, 10));
    EXPECT_FALSE(RZDirector::sharedDirector()->getIsPause());
}

TEST_F(MapTest, OtherButtonsCloseTheMenu) {
    enterMap(22010102);
    playOn(60);
    // The entry for giving up serves as the sign that the menu is open.
    const auto opensMenu = [this] {
        play("tap 50 50\nwait 0.7");
        return shows("放弃");
    };
    ASSERT_TRUE(opensMenu());
    play("tap \"btn_shop.png\"");
    settle();
    play("tap \"btn_return.png\"");
    settle();
    EXPECT_FALSE(shows("放弃"));
    ASSERT_TRUE(opensMenu());
    // A tap on the road's arrow must do two things: start the walk and close the menu.
    tap(roadArrow());
    EXPECT_TRUE(comes([] { return map()->getRole()->isMoving(); }, 2));
    EXPECT_FALSE(shows("放弃"));
    ASSERT_TRUE(comes([] { return !map()->getRole()->isMoving(); }));
    playOn(60);

    const auto& road = map()->getInfo().getAllFootPoints();
    // The test needs a stage with a fork; the player is moved there directly, on the server and on
    // the client, instead of walking.
    const auto fork = std::ranges::find_if(road, [](const auto& point) { return point->isForkRoad(); });
    ASSERT_NE(fork, road.end());
    onServer([&](practice::Player& player) { player.journey->location = (*fork)->getIndex(); });
    server().push("player", message::LoadMapMonstersData, practice::Fields().int16(0).int32((*fork)->getIndex()));
    ASSERT_TRUE(comes([] { return map()->getRole()->getNextFootPointList().size() > 1; }, 5));
    run(3);
    tap(middleOf(*getControls().getFighters().getCardAt(1)));
    settle();
    EXPECT_FALSE(shows("上场")) << "a fighter's menu opened while the player had to choose a way";
    ASSERT_TRUE(opensMenu());
    // The button switches from way 0 to way 1 and closes the menu at the same time.
    play("tap \"mbtn_sel.png\"\nwait 0.1");
    EXPECT_EQ(map()->getRole()->getSelectedIndex(), 1);
    EXPECT_FALSE(shows("放弃"));
    // The point is remembered before the walk starts, because the list of next points can change
    // as soon as he moves.
    const RZ::RZFootPoint* second = map()->getRole()->getNextFootPointList()[1];
    tap(roadArrow());
    ASSERT_TRUE(comes([] { return map()->getRole()->isMoving(); }, 2));
    // The route must begin with the way chosen by the button, not with the first one.
    EXPECT_EQ(map()->getRole()->getRoute().front(), second);
}

TEST_F(MapTest, ADrinkIsOfferedWhenTheStaminaIsUsedUp) {
    enterMap(22010101);
    // Only the client's stamina is used up here, and that is enough for the offer to appear.
    RZ::player().act = 0;
    map()->readyToGoForward();
    EXPECT_TRUE(comes("行动力用完了"));
    tap("使用");
    EXPECT_TRUE(comes([] { return RZ::player().act > 0; }));
    settle();

    // At the end of the road, the game offers no drink, because the player can't walk on from there.
    const RZ::RZFootPoint* end = map()->getInfo().getEndFootPoint();
    server().push("player", message::LoadMapMonstersData, practice::Fields().int16(0).int32(end->getIndex()));
    ASSERT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() == end; }, 5));
    RZ::player().act = 0;
    map()->readyToGoForward();
    run(60);
    EXPECT_FALSE(shows("行动力用完了"));
}

TEST_F(MapTest, TheLastStageOfAWorldLeadsIntoTheNextWorld) {
    onServer([](practice::Player& player) {
        player.areas = {{21010001, 3, true}, {21010002, 3, true}, {21010003, 3, false}};
    });
    open(LoadingAreaData::create());
    // The server's areas were changed behind the client's back, so the client has to ask for them
    // again before the new world can show.
    RZ::sendMsg(RZ::LoadGameZoneDataRequest{});
    ASSERT_TRUE(comes("三文桥"));
    enterMap(22010303);
    onServer([](practice::Player& player) {
        player.journey->waiting.clear();
        player.journey->woodenBoxes = 1;
    });
    // The client's count is set to match the server's one box. The later check for 0 would prove
    // nothing without it.
    RZ::player().bag1 = 1;
    EXPECT_TRUE(walksUntil("在长暮平原的路上")) << "no popup told where the boxes come from";
    EXPECT_TRUE(walkToTheEnd());
    EXPECT_TRUE(comes("石像广场"));
    EXPECT_EQ(RZ::player().bag1, 0) << "boxes of the old stage were kept";
    settle();
    shoot("map-next-world");
    // The next world must be open for a tap, not just be shown by name; its first stage appears
    // then.
    tap("石像广场");
    EXPECT_TRUE(comes("缺角石阶"));
}

TEST_F(MapTest, AutomaticWalkingReachesTheEnd) {
    RZ::preferences().autoForward = true;
    enterMap(22010102);
    // No step is started by the test itself. The limit is high because the whole stage, with its
    // fights, has to pass before the map is gone.
    EXPECT_TRUE(comes([] { return !map(); }, 960));
    settle();
    EXPECT_TRUE(shows("白狼的雪窝"));
}

TEST_F(MapTest, ADeclinedDrinkIsNotOfferedAgain) {
    RZ::preferences().autoForward = true;
    enterMap(22010102);
    RZ::player().act = 0;
    ASSERT_TRUE(comes("行动力用完了"));
    // Button 1 declines the drink. The stamina stays at 0, so the reason for the offer remains
    // during the whole wait that follows.
    popup()->doLeave(1);
    run(600);
    EXPECT_FALSE(shows("行动力用完了"));
}

/// Without stamina, automatic walking waits until the player drinks something. After a challenge that a banner has
/// announced, it waits until he fights.
TEST_F(MapTest, AutomaticWalkingWaitsForStaminaAndForAnOpenChallenge) {
    RZ::preferences().autoForward = true;
    enterMap(22010102);
    RZ::player().act = 0;
    ASSERT_TRUE(comes("行动力用完了"));
    popup()->doLeave(1);
    // The map stops running while the fight covers it, and playOn() then carries on until he is
    // back on the road.
    const auto fight = [this] {
        server().runCommand("fight player 22010101");
        ASSERT_TRUE(comes([] { return !map()->isRunning(); }));
        playOn(60);
    };
    fight();
    run(600);
    EXPECT_FALSE(shows("行动力用完了")) << "the declined drink was offered again after a fight";

    server().runCommand("rivals player");
    ASSERT_TRUE(comes("对战 1/3"));
    popup()->doLeave(0);
    settle();
    const RZ::RZFootPoint* place = &map()->getRole()->getCurrentFootPoint();
    // A walk started by hand brings the offer back, although it was declined during automatic
    // walking.
    map()->readyToGoForward();
    ASSERT_TRUE(comes("行动力用完了"));
    tap("使用");
    ASSERT_TRUE(comes([] { return RZ::player().act > 0; }));
    // He has stamina again, so now only the open challenge can hold him back.
    run(600);
    EXPECT_EQ(&map()->getRole()->getCurrentFootPoint(), place) << "a drink ended the wait for a fight";
    // With the fight the challenge is settled, and automatic walking must start again by itself.
    fight();
    EXPECT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() != place; }, 30));
}

TEST_F(MapTest, AutomaticWalkingGoesOnAfterADeclinedFight) {
    RZ::preferences().autoForward = true;
    enterMap(22010102);
    const RZ::RZFootPoint* start = &map()->getRole()->getCurrentFootPoint();
    // The challenge is sent directly here instead of by the command "rivals player", since this
    // one must let him walk on after he has declined.
    server().act(practice::World::readyAccount, [](practice::Session& session) {
        constexpr int kSeconds = 60;
        const auto rival = [&](practice::Fields& out, const practice::Rival& each) {
            practice::rival(out, each, session.world.tables);
        };
        // These are three rivals, numbers 12 to 14, which is why the popup shows 1/3. The world
        // must have at least 15.
        const std::vector<practice::Rival> rivals(session.world.rivals.begin() + 12, session.world.rivals.begin() + 15);
        session.send(message::ReadyToPVP, practice::Fields().byte(0).blocks8(rivals, rival).int32(kSeconds).flag(true));
    });
    ASSERT_TRUE(comes("对战 1/3"));
    // While the popup is open, automatic walking must wait for the answer.
    run(400);
    EXPECT_EQ(&map()->getRole()->getCurrentFootPoint(), start) << "he walked on before he had answered the challenge";
    popup()->doLeave(0);
    EXPECT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() != start; }, 30));
}

TEST_F(MapTest, AutomaticWalkingGoesOnAfterADrinkFromTheBag) {
    RZ::preferences().autoForward = true;
    enterMap(22010102);
    const RZ::RZFootPoint* start = &map()->getRole()->getCurrentFootPoint();
    RZ::player().act = 0;
    ASSERT_TRUE(comes("行动力用完了"));
    popup()->doLeave(1);
    // The drink is used without the popup that offered it. The new stamina alone must be enough to
    // end the wait, although the offer was declined. The bag has to hold a beer, because the item
    // found is dereferenced at once.
    RZ::sendMsg(RZ::UseItemRequest{.itemGuid = RZ::bag().getItemUserDataById(Item::Beer)->guid});
    EXPECT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() != start; }, 30));
}

TEST_F(MapTest, GivingUpAStageMustBeConfirmed) {
    enterMap(22010102);
    playOn(60);
    // The first answer is no and the second is yes. After the no, the map must still be there, or
    // the second round couldn't start.
    for (const char* answer : {"否", "是"}) {
        ASSERT_TRUE(map());
        play("tap \"menu_menu.png\"\nwait 0.5\ntap \"放弃\"\nwait 1");
        // Asking alone must not end the stage; he is still at war until the question is answered.
        EXPECT_TRUE(RZ::player().getIsAtWar());
        tap(answer);
        settle();
        run(60);
    }
    EXPECT_FALSE(RZ::player().getIsAtWar());
    EXPECT_FALSE(map());
}

TEST_F(MapTest, APalmDoesntCloseTheMenuBeforeTheThumbTaps) {
    enterMap(22010102);
    playOn(60);
    // Touches the right edge of the screen at half its height, beside the menu, and lets go
    // shortly after. One point is subtracted from the width to stay inside the stage.
    const auto palm = [this] {
        auto& touches = engine::Director::shared().touchDispatcher();
        const engine::Point edge{stage.size().width - 1, stage.size().height / 2};
        touches.touchBegan(1, edge);
        run(2);
        touches.touchEnded(1, edge);
    };
    play("tap \"menu_menu.png\"\nwait 0.5");
    palm();
    // The menu closes with a delay after a touch beside it. Shortly after the palm an entry must
    // still react to the thumb; the longer run(12) below is enough for the menu to be gone.
    run(2);
    play("tap \"放弃\"");
    ASSERT_TRUE(comes("否"));
    play("wait 0.5\ntap \"否\"\nwait 1\ntap \"menu_menu.png\"\nwait 0.5");
    ASSERT_TRUE(shows("放弃"));
    palm();
    run(12);
    EXPECT_FALSE(shows("放弃")) << "a touch beside the menu didn't close it";
}

TEST_F(MapTest, ALostFightPutsThePlayerBackOnTheRoad) {
    enterMap(22010102);
    // The condition is tested again and again, and each time the map is ready for input it starts
    // another step. The wait ends when a fight covers the map or the map is gone.
    const auto walkToTheFight = [this] {
        return comes([&] {
            if (map()->isRunning() && map()->isCtrlLayerEnabled()) map()->readyToGoForward();
            return !map() || !map()->isRunning();
        });
    };
    setHpToMaxDividedBy(1000);
    ASSERT_TRUE(walkToTheFight());
    playOn(60);
    const RZ::RZFootPoint& place = map()->getRole()->getCurrentFootPoint();
    ASSERT_EQ(map()->getRole()->getNextFootPointList().size(), 1u);
    // The monsters that beat him stand on the next point of the road that has any. Following the
    // first link is enough, because he doesn't stand at a fork. There must be monsters ahead, or
    // the loop would run off the end of the road.
    const RZ::RZFootPoint* victor = place.links.front();
    while (!victor->monsters) victor = victor->links.front();
    EXPECT_FALSE(victor->isEmpty);
    shoot("map-beaten");

    // Healed fighters win the second fight, so this time he ends up on the monsters' point and
    // leaves it empty.
    setHpToMaxDividedBy(1);
    ASSERT_TRUE(walkToTheFight());
    playOn(60);
    EXPECT_EQ(&map()->getRole()->getCurrentFootPoint(), victor);
    EXPECT_TRUE(victor->isEmpty);
}

TEST_F(MapTest, ALessonBlocksOtherButtons) {
    // The lesson must begin on the server before the map opens, so that it is already active when
    // the player enters.
    server().act(practice::World::readyAccount, [](practice::Session& session) {
        constexpr int kLessonInMaps = 60060002;
        practice::begin(session, kLessonInMaps);
    });
    enterMap(22010103);
    const RZ::RZFootPoint* start = &map()->getRole()->getCurrentFootPoint();
    shoot("map-lesson");
    // During the lesson, neither the die nor the menu works.
    play("tap \"mbtn_go_no.png\"\nwait 2\ntap \"menu_menu_no.png\"\nwait 1");
    EXPECT_FALSE(map()->getRole()->isMoving());
    EXPECT_EQ(&map()->getRole()->getCurrentFootPoint(), start);
    EXPECT_FALSE(shows("放弃")) << "the menu has opened";
    // The panel with the player's mission still opens.
    tap("任务目标");
    EXPECT_TRUE(comes([] { return !map()->isRunning(); }));
    settle();
    play("tap \"btn_return.png\"");
    settle();

    // It ends as soon as he has looked, even if the server is slow to count it.
    server().setFault("ButtonPressMission", practice::Fault::Silent);
    play("tap \"menu_map.png\"\nwait 1");
    shoot("map-looked-at");
    // The second tap closes the overview again. The die then has its normal picture instead of the
    // blocked one, and a tap on it starts the walk.
    play("tap \"menu_map.png\"\nwait 1\ntap \"mbtn_go.png\"");
    EXPECT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() != start; }));
}

TEST_F(MapTest, TheHealingLessonStartsOnlyWhenAFighterIsWounded) {
    server().act(practice::World::readyAccount,
                 [](practice::Session& session) { practice::begin(session, MissionId::Healing); });
    enterMap(22010102);
    playOn(60);
    const auto& fighter = *getControls().getFighters().getCardAt(1)->getData();
    // A single missing point already counts as a wound. The last round heals the fighter again,
    // which must end the lesson and bring back the road's arrow.
    for (const int wound : {0, 1, 0}) {
        server().push("player", message::UpdateCardProp,
                      practice::Fields()
                          .text(fighter.guid)
                          .blocks16(practice::Properties{{"hp", fighter.hpMax - wound}}, practice::property));
        run(60);
        EXPECT_EQ(host::findTarget("arrow_down.png").has_value(), wound > 0);
        EXPECT_EQ(roadArrow().empty(), wound > 0)
            << "the road's arrow was missing without the lesson, or visible during it";
        shoot("map-healing-" + std::to_string(wound));
    }
}

/// The rewards of some lessons wait for the end of the stage. If the player leaves the stage before, they must show
/// then.
TEST_F(MapTest, ALessonsRewardShowsEvenIfThePlayerLeavesTheStageEarly) {
    // He leaves once by choice and once because the server doesn't answer his step. In both cases
    // the reward must appear after the stage is left.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"home", [] { map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create()); }},
        {"silence", [this] {
             server().setFault("GoForward", practice::Fault::Silent);
             map()->readyToGoForward();
             ASSERT_TRUE(comes("没有回音"));
             // The server must answer again before the popup is confirmed, because the game goes
             // on from there.
             server().clearFaults();
             tap("确定");
         }}};
    for (const auto& [way, leave] : ways) {
        SCOPED_TRACE(way);
        enterMap(22010102);
        playOn(60);
        // The lesson begins and is fulfilled in the middle of the stage, so its reward is due but
        // has to be held back.
        server().act(practice::World::readyAccount, [](practice::Session& session) {
            practice::begin(session, MissionId::Gems);
            practice::noteDeed(session, practice::Deed::SetGem);
        });
        run(120);
        EXPECT_FALSE(shows("获得道具"));
        leave();
        ASSERT_TRUE(comes("获得道具"));
        settle();
        shoot(std::string("map-lesson-told-") + way);
        // Closes the popups of the two rewards: the item, then the coins.
        for (int rewards = 0; rewards < 2; ++rewards) {
            tap("确定");
            run(60);
        }
        EXPECT_FALSE(shows("获得道具"));
    }
}

TEST_F(MapTest, ALostFightAgainstARivalCanBeRepeated) {
    enterMap(22010102);
    // Weak fighters lose the first fight, and only a lost fight leads to the question whether to
    // try again.
    setHpToMaxDividedBy(1000);
    server().runCommand("rivals player");
    play(R"(until "对战 1/3"
            wait 1
            tap "挑战"
            until "这一场输了" 320 480 320 480
            wait 1
            tap "确定"
            until "要再来一次吗"
            wait 1)");
    // The fighters are healed while the question is open, so the repeated fight is won.
    setHpToMaxDividedBy(1);
    play(R"(tap "再战"
            until "确定" 320 480 320 480
            wait 1)");
    EXPECT_FALSE(shows("这一场输了"));
    shoot("map-rival-beaten");
    tap("确定");
    const RZ::RZFootPoint* start = &map()->getRole()->getCurrentFootPoint();
    playOn(60);
    // After the victory the question must not come back, and the road must be free again.
    EXPECT_FALSE(shows("要再来一次吗"));
    tap("mbtn_go.png");
    EXPECT_TRUE(comes([&] { return &map()->getRole()->getCurrentFootPoint() != start; }));
}

/// This player is new: he has no item that revives fighters, and perhaps no hub yet.
TEST_F(MapTest, AStageCanBeLeftWhenAllFightersAreDefeated) {
    // The first page decides where he arrives after starting over: type 1 leads to the hub, type 0
    // to the expedition page.
    for (const auto& [firstPage, way] : {std::pair(1, "石像广场"), {0, "远征"}}) {
        SCOPED_TRACE(way);
        enterMap(22010102);
        playOn(60);
        RZ::player().mainSceneType = firstPage;
        // Without this item he can't revive anyone directly and is sent to the shop by the popup.
        RZ::bag().getItemUserDataById(30013401)->count = 0;
        onServer([](practice::Player& player) {
            for (practice::Card& each : player.cards) each.hp = 0;
        });
        tap("mbtn_go.png");
        ASSERT_TRUE(comes("叫醒一名倒下的同伴"));
        settle();
        tap("购买");
        ASSERT_TRUE(comes("今日还可购买"));
        settle();
        // Coming back from the shop empty-handed is not a refusal, so he must stay on the map and
        // be able to try again.
        tap("btn_return.png");
        settle();
        run(30);
        EXPECT_FALSE(shows("要从头再来")) << "the game offered to start over right after the shop";

        tap("mbtn_go.png");
        ASSERT_TRUE(comes("叫醒一名倒下的同伴"));
        settle();
        // Closing the popup, on the other hand, is a refusal, and the question about starting over
        // follows.
        tap("btn_close.png");
        ASSERT_TRUE(comes("要从头再来"));
        settle();
        tap("是");
        EXPECT_TRUE(comes(way));
        settle();
        // Starting over must have revived the main fighter on the server. The second round also
        // needs this to enter the stage again.
        onServer([](practice::Player& player) { EXPECT_GT(player.mainCard().hp, 0); });
    }
}

TEST_F(MapTest, BoxesFoundOnAStageAreKeptAfterALogin) {
    enterMap(22010102);
    // Only the server knows of these boxes at first. The client's counts, bag1 for wooden and bag2
    // for golden boxes, must follow from the answer to the request that a login sends.
    onServer([](practice::Player& player) {
        player.journey->woodenBoxes = 2;
        player.journey->goldenBoxes = 1;
    });
    RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
    EXPECT_TRUE(comes([] { return RZ::player().bag1 == 2 && RZ::player().bag2 == 1; }));
}

TEST_F(MapTest, ABoxIsCountedEvenIfThePlayerGoesHomeAsHeReachesIt) {
    constexpr int kWooden = 30016201;
    // Plays the late message of the server: it tells of one wooden box when the player has already
    // left the map.
    const auto countOne = [] {
        server().push("player", message::UpdateClearBoxData, practice::Fields().int32(kWooden).int16(1));
    };
    enterMap(22010102);
    playOn(60);
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
    ASSERT_TRUE(comes("招募"));
    countOne();
    EXPECT_TRUE(comes([] { return RZ::player().bag1 == 1; }, 5)) << "the box wasn't counted";

    enterMap(22010102);
    playOn(60);
    // Giving up ends the stage, unlike going home. The late box must be ignored, and the one
    // counted before must not remain either.
    map()->leaveZone(RZGameBattleMap::kGiveUp, LoadingMainData::create());
    ASSERT_TRUE(comes("招募"));
    countOne();
    EXPECT_FALSE(comes([] { return RZ::player().bag1 == 1; }, 2)) << "a box of the last stage was counted for the next";
}

TEST_F(MapTest, ANewPlayersGiftShowsUntilHeHasTakenIt) {
    const struct {
        bool hasTakenIt;
        bool isLate;  ///< the server tells of the awards only after the map has opened
    } cases[] = {{true, false}, {false, false}, {false, true}};
    for (const auto [hasTakenIt, isLate] : cases) {
        SCOPED_TRACE(isLate);
        if (isLate) {
            // The client forgets the awards it already knows and the answer is delayed, so the
            // gift has to be added to a map that is already open.
            RZ::awards().loginAwardDatas.clear();
            server().setFault("LoginAwardView", practice::Fault::Slow, std::chrono::seconds(2));
        }
        onServer([&](practice::Player& player) {
            player.loginDays = 1;
            // On the first login day, award 1 is the only one he can have; with it in the set,
            // nothing is left to take.
            player.takenLoginAwards = hasTakenIt ? std::set{1} : std::set<int>{};
        });
        RZ::player().exp = 0;
        RZ::player().level = 1;
        enterMap(22010101);
        EXPECT_EQ(comes([] { return host::findTarget("giftbox.png").has_value(); }, 3), !hasTakenIt);
        map()->leaveZone(RZGameBattleMap::kGiveUp, LoadingAreaData::create());
        settle();
    }
}

TEST_F(MapTest, AMessageTellsWhyAStageCantBeEntered) {
    // The stage is loaded directly, because here no map must open. The server's refusal has to end
    // in a message instead.
    open(RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(22010603)));
    EXPECT_TRUE(comes("注意"));
    shoot("map-refused");
    EXPECT_FALSE(map());
}

}  // namespace
