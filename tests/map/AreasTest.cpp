/*
 * Plays through the pages of areas, sweeps and teams as a player would, against a practice server.
 * Tests find things by their visible text or picture name, tap them, and wait with reaches() or
 * comes() for what should follow. The server can be made to answer late, twice or not at all, and
 * onServer() sets or checks the player's state there. The game keeps its own copy in RZ::player(),
 * so some tests have to change both. Many cases turn on an answer that arrives when the player has
 * already moved on.
 */
#include "Data/Ids.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "UserData/Functions.h"
#include "UserData/Mail.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Resources.h"
#include "Views/awards/Openers.h"
#include "Views/framework/Questions.h"
#include "Views/home/Openers.h"
#include "Views/map/Openers.h"
#include "engine/drawing/TextureCache.h"
#include "sample/server/answers/Session.h"
#include "tests/map/MapTest.h"
#include "tests/support/Canvas.h"
#include "tests/support/RandomPlay.h"

namespace {

using practice::Fault;
using practice::Player;

/// Tests the pages of the world's areas, and the pages from which the player sends out his teams.
class AreasTest : public MapTest {
protected:
    using MapTest::open;
    // A failed ASSERT_TRUE leaves only this function, not the test that has called it.
    void open(LoadingData* page, const std::string& text) {
        LoadingLayer::replaceScene(page);
        ASSERT_TRUE(reaches(text));
    }
    bool reaches(const std::string& text) {
        const bool reached = comes([&] { return shows(text) && !LoadingLayer::getIsLoading(); });
        // The page may still be moving when its text is found. The extra time lets it settle, so
        // the next tap hits what it aims at.
        run(40);
        return reached;
    }
};

TEST_F(AreasTest, TheAreasOfAnEventReplaceTheOpenPageAndItsPopup) {
    server().runCommand("clock 1930");
    open(LoadingAreaData::create(), "石像广场");
    tap("石像广场");
    ASSERT_TRUE(reaches("城门里面"));
    // Sent without a tap, so the answer finds the first area's popup still open and has to take it
    // away together with the page.
    RZ::sendMsg(RZ::SwitchGameZoneDataRequest{});
    EXPECT_TRUE(reaches("第一灯塔"));
    EXPECT_FALSE(shows("城门里面"));
    // The button below the bar leads back to the player's usual areas.
    play("tap \"zoneico_switch2.png\"");
    EXPECT_TRUE(reaches("石像广场"));
}

TEST_F(AreasTest, ThePageStaysOpenAfterARefusedChangeOfWorlds) {
    server().runCommand("clock 1930");
    open(LoadingAreaData::create(), "石像广场");
    RZ::sendMsg(RZ::SwitchGameZoneDataRequest{});
    ASSERT_TRUE(reaches("第一灯塔"));
    const auto* page = engine::Director::shared().getRunningScene();
    // Replaces the answer to the change: the player stays on the event's map and gets a notice.
    // The page must neither close nor be built again, which is why the test compares the address
    // of the running scene.
    server().choose("SwitchGameZoneData", [](practice::Session& to, practice::Messages& answer) {
        answer.clear();
        to.player().isOnEventMap = true;
        to.notify(practice::tip::notYet);
    });
    play("tap \"zoneico_switch2.png\"\nwait 3");
    EXPECT_EQ(engine::Director::shared().getRunningScene(), page);
}

/// Areas keep their distance from the page's lower left corner, or from the picture's if the picture is wider than the
/// page.
TEST_F(AreasTest, AreasKeepTheirPlacesOnALargerPicture) {
    const auto placeOf = [](const std::string& name) {
        return host::findLabel([&](const std::string& text) { return text == name; }).value_or(engine::Point{});
    };
    open(LoadingAreaData::create(), "石像广场");
    const engine::Point place = placeOf("石像广场");
    // The page is 640 wide. A picture of 760 is 120 wider and sticks out by 60 on each side, so
    // its areas move 60 to the left. The different heights move nothing.
    for (const auto& [width, height, shift] : {std::tuple(640, 1136, 0), {760, 960, 60}}) {
        const engine::SurfacePointer picture(paintQuarters(width, height));
        const std::string file = files.path("data/" + getResourcePath("map/world2.png"));
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
        ASSERT_EQ(IMG_SavePNG(picture.get(), file.c_str()), 0);
        // Without this, the page could show the picture that was loaded before instead of the new
        // file.
        engine::TextureCache::shared().removeAllTextures();
        open(LoadingAreaData::create(), "石像广场");
        shoot("map-areas-" + std::to_string(height));
        EXPECT_EQ(placeOf("石像广场"), (place - engine::Point{static_cast<float>(shift), 0}));
    }
}

TEST_F(AreasTest, AChangeOfWorldsDoesntCloseTheOpenShop) {
    server().runCommand("clock 1930");
    open(LoadingAreaData::create(), "石像广场");
    play("tap \"btn_shop.png\"");
    ASSERT_TRUE(reaches("黑市"));
    // The worlds change while the shop is open. The shop has to stay, and the new areas appear
    // when the player returns from it.
    RZ::sendMsg(RZ::SwitchGameZoneDataRequest{});
    run(300);
    EXPECT_TRUE(shows("黑市"));
    play("tap \"btn_return.png\"");
    EXPECT_TRUE(reaches("第一灯塔"));
}

/// The player wants to start a stage, and opens the shop while the server's answer is late.
TEST_F(AreasTest, ALateAnswerDoesntTakeThePlayerOutOfTheShop) {
    open(LoadingPrepareData::create(RZZoneUserData::sharedInstance()->getMapByResID(22010101)), "备战");
    server().setFault("CheckQueue", Fault::Slow);
    // The shop is tapped 0.1 s after the order to start, before the slowed answer has come. The
    // long run below gives that answer time to arrive while the shop is open.
    play("tap \"出战\"\nwait 0.1\ntap \"btn_shop.png\"");
    ASSERT_TRUE(reaches("黑市"));
    server().clearFaults();
    run(420);
    EXPECT_TRUE(shows("黑市"));
}

/// The player leaves an unfinished stage to enter the event's areas.
TEST_F(AreasTest, EnteringAnEventGivesUpTheCurrentStage) {
    server().runCommand("clock 1930");
    enterMap(22010101);
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingActivityShowData::create());
    ASSERT_TRUE(reaches("十二灯塔"));
    play("tap \"进入\"");
    ASSERT_TRUE(reaches("是"));
    tap("是");
    ASSERT_TRUE(reaches("第一灯塔"));
    // Loads the player's data from the server again. If only the game had given up the stage, the
    // old one could come back here.
    RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
    run(60);
    constexpr int kTower = 22020101;
    enterMap(kTower);
    EXPECT_EQ(RZ::player().mapInfoID, kTower);
}

TEST_F(AreasTest, AnEndedEventDoesntGiveUpTheCurrentStage) {
    server().runCommand("clock 1930");
    enterMap(22010101);
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingActivityShowData::create());
    ASSERT_TRUE(reaches("十二灯塔"));
    play("tap \"进入\"");
    ASSERT_TRUE(reaches("是"));
    // The event ends between the question and the player's yes. The stage must survive both in the
    // game and on the server, where journey still holds it.
    server().runCommand("clock 900");
    run(60);
    tap("是");
    run(120);
    EXPECT_TRUE(RZ::player().getIsAtWar());
    onServer([](const Player& player) { EXPECT_TRUE(player.journey); });
}

TEST_F(AreasTest, LockedAreasAndWorldsCantBeOpened) {
    open(LoadingAreaData::create(), "熄火炉城");
    tap("熄火炉城");
    settle();
    EXPECT_FALSE(shows("冷却池"));

    RZZoneUserData* chosen = nullptr;
    // The callback stores the chosen world, so a null pointer shows that neither the tap on the
    // locked arena nor the swipe has counted as a choice.
    openOver(LoadingZoneData::create([&](RZZoneUserData* world) { chosen = world; }));
    // Scrolls to the arena, which is still locked.
    play("tap \"arrow_r.png\"\nwait 1\ntap \"无日竞技场\"\nwait 1");
    EXPECT_EQ(chosen, nullptr);
    // A swipe over a picture doesn't choose its world.
    play("drag \"p21000001.png\" 200 400 0.3\nwait 1");
    EXPECT_EQ(chosen, nullptr);
    play("tap \"arrow_l.png\"\nwait 1\ntap \"arrow_l.png\"\nwait 1\ntap \"长暮平原\"");
    ASSERT_NE(chosen, nullptr);
    EXPECT_EQ(chosen->resIDC, 21000001);
    EXPECT_FALSE(shows("世界地图"));
}

/// A new player has no hub yet to which these pages could return.
TEST_F(AreasTest, WithoutAHubPagesReturnToTheAreasOrTheMap) {
    RZ::player().mainSceneType = 2;
    open(LoadingAreaData::create(), "石像广场");
    openOver(LoadingZoneData::create([](RZZoneUserData*) {}));
    play("tap \"p21013001.png\"");
    ASSERT_TRUE(reaches("我的排名"));
    play("tap \"btn_return.png\"");
    EXPECT_TRUE(reaches("石像广场"));

    server().runCommand("clock 1230");
    enterMap(22010101);
    playOn(60);
    // Pushed on top of the running map rather than put in its place, so the way back has to end at
    // the map.
    LoadingLayer::pushScene(LoadingActivityShowData::create());
    ASSERT_TRUE(reaches("遮日之战"));
    play("tap \"进入\" 2");
    ASSERT_TRUE(reaches("参战"));
    play("tap \"btn_return.png\"");
    ASSERT_TRUE(reaches("遮日之战"));
    play("tap \"btn_return.png\"");
    EXPECT_TRUE(comes([] { return map() && map()->isRunning(); }));
}

TEST_F(AreasTest, ASweepNeedsStaminaAndTheEndOfTheLastSweep) {
    openOver(LoadingSweepData::create(22010101));
    const std::size_t cards = RZ::player().cardUserDatas.size();
    tap("开始扫荡");
    ASSERT_TRUE(reaches("已自动招揽敌人"));
    EXPECT_EQ(RZ::player().cardUserDatas.size(), cards + 1);
    EXPECT_TRUE(shows("剩余时间"));
    // Until the sweep is over, the button that starts one does nothing.
    play("tap \"btn_close.png\"\nwait 1\ntap \"开始扫荡\"\nwait 1");
    EXPECT_FALSE(shows("扫荡完成"));
    // Shortens the wait in the game only. The server's time for the next sweep is cleared below,
    // before the second attempt.
    RZ::player().sweepRemainTime = 2;
    EXPECT_TRUE(comes("自动招揽败者"));

    onServer([](Player& player) {
        player.nextSweep = {};
        player.stamina = 1;
    });
    // Brings the game's copy into line, as onServer() changes the server's state alone.
    RZ::player().act = 1;
    tap("开始扫荡");
    EXPECT_TRUE(reaches("行动力"));
}

TEST_F(AreasTest, OnlyClearedAreasCanBeSwept) {
    constexpr int kFirst = 21010001, kWhereHeIs = 21010004;
    open(LoadingAreaData::create(), "石像广场");
    for (const auto& [id, canSweep] : {std::pair(kFirst, true), {kWhereHeIs, false}}) {
        openOver(LoadingAreaSelData::create(RZZoneUserData::sharedInstance()->getZoneByResID(id)));
        EXPECT_EQ(shows("扫荡"), canSweep) << id;
        play("tap \"btn_close.png\"\nwait 1");
    }
}

TEST_F(AreasTest, ASweepsResultShowsAfterItsPopupHasClosed) {
    for (const int delay : {1, 8}) {
        // The first round's sweep is still running on the server and would make it refuse the
        // second one.
        onServer([](Player& player) { player.nextSweep = {}; });
        openOver(LoadingSweepData::create(22010101));
        // Both delays are longer than the 0.5 s after which the popup is closed, so the answer
        // finds it gone. The limit of 10 s below leaves room for the longer delay.
        server().setFault("StartRaids", Fault::Slow, std::chrono::seconds(delay));
        play("tap \"开始扫荡\"\nwait 0.5\ntap \"btn_close.png\"");
        EXPECT_TRUE(comes([] { return !shows("开始扫荡"); }));
        EXPECT_TRUE(comes([] { return shows("已自动招揽敌人"); }, 10))
            << "no result, though the answer came after " << delay << " s";
        server().clearFaults();
        play("wait 1\ntap \"确定\"\nwait 1");
    }
}

TEST_F(AreasTest, NoStaminaIsOfferedIfASweepIsRefusedForAnotherReason) {
    constexpr auto kSellsStamina = "行动力";
    openOver(LoadingSweepData::create(22010101));
    // Set after the popup has opened, so the game still takes a sweep to be possible and the
    // refusal comes from the server. Stamina isn't the reason, so no offer of it may appear.
    onServer([](Player& player) { player.nextSweep = practice::Clock::now() + std::chrono::minutes(5); });
    tap("开始扫荡");
    EXPECT_TRUE(comes("条件还不满足"));
    EXPECT_FALSE(shows(kSellsStamina));
}

TEST_F(AreasTest, ASweepRefusedWithoutAReasonIsReported) {
    openOver(LoadingSweepData::create(22010101));
    // The answer has flag 0 and brings no notice, so the game itself has to tell the player that
    // the sweep failed.
    server().runCommand("choose StartRaids instead 12024 flag:0 { int32:0 int16:0 }");
    tap("开始扫荡");
    EXPECT_TRUE(comes("没有成功"));
    run(30);
    shoot("map-sweep-refused");
}

TEST_F(AreasTest, DuringALessonTeamsCanBeRecalledButNotSentOut) {
    constexpr int kFirstStage = 60010001, kFirstRecruit = 60010002;
    const auto lesson = RZMissionUserData::create();
    lesson->initWithIDC(kFirstRecruit);
    // Makes the lesson the player's only mission. The list holds the same object, so each
    // initWithIDC() below switches the lesson while the page is open. The former missions are put
    // back at the end.
    const auto missions = std::exchange(RZ::missions().missionDatas, {lesson});
    open(LoadingPrepareData::create(RZZoneUserData::sharedInstance()->getMapByResID(22010101)), "备战");
    play("tap \"出战\"\nwait 2");
    EXPECT_TRUE(shows("备战"));
    open(LoadingPrepareData::create(PrepareTypeEnum::Loot), "开始掠夺");
    play("tap \"开始掠夺\"\nwait 2");
    EXPECT_TRUE(shows("开始掠夺"));
    lesson->initWithIDC(kFirstStage);
    play("wait 1\ntap \"开始掠夺\"");
    ASSERT_TRUE(reaches("召回掠夺队"));
    EXPECT_FALSE(host::findTarget("arrow_down.png")) << "an arrow points at the button that would call the team back";
    lesson->initWithIDC(kFirstRecruit);
    play("wait 1\ntap \"召回掠夺队\"");
    ASSERT_TRUE(reaches("空着手"));
    // The recall was offered even under kFirstRecruit. Now the lesson is the stage again, so the
    // arrow has to return once the button can send out a team.
    lesson->initWithIDC(kFirstStage);
    tap("是");
    EXPECT_TRUE(reaches("开始掠夺"));
    EXPECT_TRUE(comes([] { return host::findTarget("arrow_down.png").has_value(); }, 2));
    RZ::missions().missionDatas = missions;
}

TEST_F(AreasTest, ALessonThatThePlayerCantFollowBlocksNoStage) {
    constexpr int kFirstRecruit = 60010002, kTwoFighters = 60010005, kFeeding = 60060012, kToMap = 70012001;
    const auto goesOn = [this] {
        tap("出战");
        return comes([] { return map(); }, 10);
    };
    // Opens the page anew with this lesson as the only mission. What earlier steps did to the
    // player's data, such as his coins and cards, stays.
    const auto prepare = [this](int mission) {
        const auto lesson = RZMissionUserData::create();
        lesson->initWithIDC(mission);
        lesson->status = 1;
        RZ::missions().missionDatas = {lesson};
        open(LoadingPrepareData::create(RZZoneUserData::sharedInstance()->getMapByResID(22010101)), "备战");
    };
    prepare(kFirstRecruit);
    // A look at the recruits is enough to lift the block. He comes back without having recruited
    // anybody.
    play("tap \"招募\"\nuntil \"点一支灯芯\"\nwait 1.5\ntap \"btn_return.png\"\nuntil \"备战\"\nwait 1.5");
    EXPECT_TRUE(goesOn()) << "the lesson still blocks the stage, though he has looked at the recruits";

    // Takes away all functions and then gives back the one for the map, so the recruits stay
    // locked. The copy restores them for the later steps.
    const RZ::Functions functions = std::exchange(RZ::functions(), {});
    RZ::functions().addFunctionStatus(kToMap);
    prepare(kFirstRecruit);
    EXPECT_TRUE(goesOn()) << "the lesson blocks the stage, though the recruits are locked";
    RZ::functions() = functions;

    prepare(kFeeding);
    EXPECT_FALSE(goesOn());
    // The same lesson blocks the stage while he has coins and lets it start when he has none.
    RZ::player().coin = 0;
    prepare(kFeeding);
    EXPECT_TRUE(goesOn()) << "he can't pay for the work in the forge";

    prepare(MissionId::Reserves);
    EXPECT_FALSE(goesOn());
    EXPECT_TRUE(shows("您的阵容不满足任务要求"));
    prepare(kTwoFighters);
    EXPECT_FALSE(goesOn());
    prepare(MissionId::Reserves);
    // Leaves him with the cards of the first team alone. So he has no reserve for one lesson and
    // nobody to add for the other.
    std::erase_if(RZ::player().cardUserDatas,
                  [](const auto& card) { return !RZ::teams().getQueue(1)->containOf(card.get()); });
    EXPECT_TRUE(goesOn()) << "the lesson blocks the stage, though he has no reserve";
    RZ::player().setIsAtWar(false);
    prepare(kTwoFighters);
    EXPECT_TRUE(goesOn()) << "the lesson blocks the stage, though he has nobody to add";
}

TEST_F(AreasTest, ALootingTeamStaysOutForTheChosenHours) {
    open(LoadingPrepareData::create(PrepareTypeEnum::Loot), "开始掠夺");
    tap("3小时");
    run(5);
    tap("9小时");
    // The answer comes late, when the page has already shown the team as sent out.
    server().setFault("StartLoot", Fault::Slow);
    tap("开始掠夺");
    ASSERT_TRUE(reaches("召回掠夺队"));
    run(60);
    EXPECT_TRUE(shows("他们正在路上"));
    // A time above 0 shows that the slowed answer has arrived. It must not put back the 3 hours
    // with which the page began.
    ASSERT_TRUE(comes([] { return RZ::player().PVPLootingTime > 0; }));
    server().clearFaults();
    run(60);
    EXPECT_TRUE(shows("9小时") && shows("召回掠夺队"));

    // The team is still away after the player has left the page and come back.
    open(LoadingAreaData::create(), "石像广场");
    open(LoadingPrepareData::create(PrepareTypeEnum::Loot), "召回掠夺队");
    EXPECT_TRUE(shows("9小时"));
    tap("召回掠夺队");
    ASSERT_TRUE(reaches("空着手"));
    tap("是");
    EXPECT_TRUE(reaches("开始掠夺"));
    EXPECT_EQ(RZ::player().PVPLootingTime, 0);
}

TEST_F(AreasTest, ReleasingAButtonBehindAnOpenListSendsOutNoTeam) {
    open(LoadingPrepareData::create(PrepareTypeEnum::Loot), "开始掠夺");
    run(60);
    // A finger of its own, which stays on the start button while a tap opens the list of hours.
    // The list then covers the button, so the release there mustn't count as a press.
    constexpr int kThumb = 7;
    const engine::Point start = host::findTarget("开始掠夺").value();
    engine::Director::shared().touchDispatcher().touchBegan(kThumb, start);
    tap("3小时");
    run(10);
    ASSERT_TRUE(shows("9小时"));
    engine::Director::shared().touchDispatcher().touchEnded(kThumb, start);
    run(120);
    EXPECT_TRUE(shows("开始掠夺"));
}

TEST_F(AreasTest, ATeamCantBeSentOutUntilItsReturnIsConfirmed) {
    // The team is due back in 3 s, and the answer that confirms its return is slowed down.
    onServer([](Player& player) { player.loot = {1, practice::Clock::now() + std::chrono::seconds(3)}; });
    server().setFault("EndLoot", Fault::Slow);
    open(LoadingPrepareData::create(PrepareTypeEnum::Loot), "召回掠夺队");
    while (RZ::player().PVPLootingTime > 0) run(1);
    run(1);
    EXPECT_TRUE(shows("开始掠夺"));
    // The button already offers the next outing, but it has to wait for the answer to the open
    // request.
    EXPECT_TRUE(isAsked("outing")) << "the team can be sent out before the answer has come";
    server().clearFaults();
    EXPECT_TRUE(comes([] { return !isAsked("outing"); }));
}

TEST_F(AreasTest, ReturningTeamsSendALetter) {
    const auto inASecond = practice::Clock::now() + std::chrono::seconds(1);
    // Both teams return in the same second, but each brings a letter of its own. The count is one
    // higher after the looters' page and two higher after the patrol's.
    onServer([&](Player& player) {
        player.loot = {1, inASecond};
        player.patrol = {2, inASecond};
    });
    const int letters = RZ::mail().getNewNoticeCount();
    // The game's countdown ends before the server's. So the game has to request the team's state a second time.
    LoadingLayer::replaceScene(LoadingPrepareData::create(PrepareTypeEnum::Loot));
    EXPECT_TRUE(comes([&] { return RZ::mail().getNewNoticeCount() == letters + 1; }));
    EXPECT_TRUE(reaches("开始掠夺"));
    open(LoadingPrepareData::create(PrepareTypeEnum::Patrol), "整队出发");
    EXPECT_EQ(RZ::mail().getNewNoticeCount(), letters + 2);
}

TEST_F(AreasTest, ATeamIsShownAsSentOutEvenIfTheAnswerWasLost) {
    const struct {
        PrepareTypeEnum type;
        const char *request, *view, *start, *recall;
    } cases[] = {{PrepareTypeEnum::Loot, "StartLoot", "JoinLoot", "开始掠夺", "召回掠夺队"},
                 {PrepareTypeEnum::Patrol, "StartPatrol", "PatrolView", "整队出发", "召回巡逻队"}};
    // The patrol team is empty at first and couldn't leave. The server counts its teams from 0, so
    // teams[2] is the one that getQueue(3) returns in the game.
    onServer([](Player& player) { player.teams[2].cards[0] = player.cards.back().guid; });
    for (const auto& [type, request, view, start, recall] : cases) {
        SCOPED_TRACE(request);
        open(LoadingPrepareData::create(type), start);
        // Both the order and the request for the team's state stay unanswered, so the game can't
        // learn from either that the team has left.
        for (const char* step : {request, view}) server().setFault(step, Fault::Silent);
        tap(start);
        EXPECT_TRUE(comes("没有回音"));
        server().clearFaults();
        run(30);
        // The server has sent the team out. The player doesn't know that, and tries again.
        tap(start);
        EXPECT_TRUE(reaches(recall));
        EXPECT_TRUE(shows("3小时"));
    }
}

TEST_F(AreasTest, ASweepWhoseAnswerIsLostIsPaidOnceAndBringsItsRewards) {
    openOver(LoadingSweepData::create(22010101));
    int sweeps = 0;
    // Counts the sweeps that the server carries out and leaves its answer as it is.
    server().choose("StartRaids", [&](practice::Session&, practice::Messages&) { ++sweeps; });
    server().setFault("StartRaids", Fault::Silent);
    tap("开始扫荡");
    EXPECT_TRUE(comes("没有回音"));
    // The second try mustn't start a second sweep. The count stays at 1, and after connecting
    // again the game and the server agree on the coins.
    tap("开始扫荡");
    connectAgain();
    EXPECT_EQ(sweeps, 1);
    onServer([](Player& player) { EXPECT_EQ(RZ::player().coin, player.stack(practice::item::coin).count); });
    openOver(LoadingSweepData::create(22010101));
    EXPECT_TRUE(shows("剩余时间"));
}

/// The player taps twice quickly, and the server also sends each answer twice.
TEST_F(AreasTest, TwoQuickTapsStartOnlyOneSweep) {
    openOver(LoadingSweepData::create(22010101));
    server().setFault("StartRaids", Fault::Twice);
    const std::size_t cards = RZ::player().cardUserDatas.size();
    play("tap \"prop_border.png\"");  // chooses to capture nobody
    run(5);
    shoot("map-sweep");
    for (int i = 0; i < 2; ++i) tap("开始扫荡");
    ASSERT_TRUE(reaches("扫荡完成"));
    EXPECT_EQ(RZ::player().cardUserDatas.size(), cards);
    // Closes the result. Behind it there may be neither a second result nor a notice that a second
    // sweep lacked stamina.
    popup()->doLeave(1);
    run(60);
    EXPECT_FALSE(shows("扫荡完成") || shows("行动力不足"));
}

/// The player opens the popup a second time. The answer to the first request opens it, and the answer to the second one
/// comes when he has already chosen to capture nobody.
TEST_F(AreasTest, ALateViewDoesntChangeTheChoiceForASweep) {
    // Each view takes 25 s, so the popup is asked for a second time before the first answer comes.
    // The wait of 30 s below is longer than that delay, so the second answer is there before the
    // sweep starts, and the choice to capture nobody must still hold.
    server().setFault("RaidsView", Fault::Slow, std::chrono::seconds(25));
    LoadingLayer::showLayer(LoadingSweepData::create(22010101));
    ASSERT_TRUE(comes("继续"));
    play("wait 1\ntap \"继续\"\nwait 1\ntap \"btn_close.png\"\nwait 1");
    LoadingLayer::showLayer(LoadingSweepData::create(22010101));
    ASSERT_TRUE(reaches("开始扫荡"));
    play("tap \"prop_border.png\"\nwait 30\ntap \"开始扫荡\"");
    ASSERT_TRUE(reaches("扫荡完成"));
    EXPECT_FALSE(shows("已自动招揽敌人"));
}

TEST_F(AreasTest, AnEmptyTeamCantGoOnPatrol) {
    open(LoadingPrepareData::create(PrepareTypeEnum::Patrol), "整队出发");
    tap("整队出发");  // the team is empty
    EXPECT_TRUE(reaches("这支队伍里还没有人"));
    tap("确定");
    EXPECT_TRUE(reaches("整队出发"));
}

TEST_F(AreasTest, OnlyTeamsAtHomeCanBeChosen) {
    RZ::player().PVPLootingTime = 100;
    int choices = 0;
    const RZQueueUserData* chosen = nullptr;
    openOver(LoadingQueueSelData::create(nullptr, [&](RZQueueUserData* team) {
        ++choices;
        chosen = team;
    }));
    tap("冒险队");  // the team that the page shows already
    tap("掠夺队");  // a team that is out looting
    run(60);
    shoot("map-teams");
    EXPECT_EQ(choices, 0);
    tap("巡逻队");
    EXPECT_EQ(choices, 1);
    EXPECT_EQ(chosen, RZ::teams().getQueue(3));
    EXPECT_FALSE(shows("巡逻队"));
}

TEST_F(AreasTest, ATeamOnAMapCantBeChosen) {
    RZ::player().setIsAtWar(true);
    int choices = 0;
    // The page shows team 2 here, so the first team isn't refused for being shown already. Its
    // being on a map has to be the reason.
    openOver(LoadingQueueSelData::create(RZ::teams().getQueue(2), [&](RZQueueUserData*) { ++choices; }));
    tap("冒险队");
    run(60);
    EXPECT_EQ(choices, 0);
}

TEST_F(AreasTest, AnAreaListsOnlyStagesThatThePlayerHasReached) {
    // Leaves the player a single area on the server, and the request after it brings this to the
    // game. The text that the first test finds after the same tap must then be missing.
    onServer([](Player& player) { player.areas = {{21010004, 1, false}}; });
    RZ::sendMsg(RZ::LoadGameZoneDataRequest{});
    open(LoadingAreaData::create(), "石像广场");
    tap("石像广场");
    ASSERT_TRUE(reaches("缺角石阶"));
    tap("缺角石阶");
    run(30);
    EXPECT_FALSE(shows("城门里面"));
}

TEST_F(AreasTest, AStageOfAnEndedEventStillShowsItsNumber) {
    // Built from its id instead of being looked up in the player's areas, where the stages of an
    // ended event can't be expected.
    const auto tower = RZMapUserData::create();
    tower->initWithIDC(22020101);
    open(LoadingPrepareData::create(tower), "备战");
    EXPECT_TRUE(shows("(1/1)"));
}

TEST_F(AreasTest, ACardsNewLevelShowsAtOnceOnTheTeamsPage) {
    open(LoadingPrepareData::create(PrepareTypeEnum::Loot), "开始掠夺");
    // Changes the card directly, without a message from the server. The page has to notice the new
    // level by itself within a few frames.
    RZ::teams().getQueue(2)->getCardByIndex(RZQueueTypeEnum::MainCard, 0)->level = 77;
    run(3);
    EXPECT_TRUE(shows("77"));
}

TEST_F(RandomPlay, FuzzAreasAndTeamsNeverGetStuck) {
    const auto seesAreas = [] { return shows("石像广场") || shows("第一灯塔") || shows("白桦坡"); };
    ASSERT_TRUE(enters());
    fuzz(1, [&](std::mt19937& numbers) {
        // below() takes no generator as an argument, so the fixture has to be given the one of
        // this round before the first random choice.
        random = &numbers;
        for (int i = 0; i < 400; ++i) {
            // About one step in 15 opens another page, though not while one is loading.
            if (below(15) == 0 && !LoadingLayer::getIsLoading()) {
                const auto type = below(2) ? PrepareTypeEnum::Loot : PrepareTypeEnum::Patrol;
                LoadingLayer::replaceScene(below(2) ? LoadingAreaData::create() : LoadingPrepareData::create(type));
            }
            touch();
            if (below(10) == 0) sendNews();
            // The player can change worlds only here. The answer may come when he has already left the page.
            if (below(10) == 0 && seesAreas()) RZ::sendMsg(RZ::SwitchGameZoneDataRequest{});
        }
        // After 400 steps the game must still be usable: loading comes to an end, the areas open,
        // and the server has no complaints.
        EXPECT_TRUE(goesOnUntil([] { return !LoadingLayer::getIsLoading(); }));
        EXPECT_TRUE(opens(LoadingAreaData::create, seesAreas));
        EXPECT_EQ(server().complaints(), std::vector<std::string>());
    });
}

}  // namespace
