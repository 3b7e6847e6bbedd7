/*
 * Plays the way from the start screen into the game against a practice server whose steps can be
 * made to refuse, stay silent, answer slowly or send rubbish. Each test begins at the start
 * screen, acts by taps or small scripts, and judges by the texts on the screen. `enters()` without
 * a text means getting into the game; with a text, the attempt has to lead to that text, such as a
 * failure's reason or the button for creating a role. Where waiting for one text could hide a
 * wrong turn, a test waits for either of two and then checks which one came. Handlers and choices
 * that outlive a screen are put back by the test that changed them.
 */
#include "Component/effects/RZComponent.h"
#include "Component/effects/RZElementCache.h"
#include "Login/RZGameLoginManager.h"
#include "Protocol/CreateRoleResponse.h"
#include "Protocol/LoadGameContainerDataResponse.h"
#include "Protocol/LoadMissionDataResponse.h"
#include "Protocol/LoginServerResponse.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZZoneUserData.h"
#include "UserData/Teams.h"
#include "Utils/RZDirector.h"
#include "Utils/Resources.h"
#include "Views/start/IntroLayer.h"
#include "Views/start/StartLayer.h"
#include "engine/host/HostBridge.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "engine/text/BitmapLabel.h"
#include "host/driver/HostAnswers.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Script.h"
#include "sample/server/answers/Session.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/PracticeTest.h"
#include "tests/support/Wait.h"

namespace {

using practice::Fault;
using std::chrono::milliseconds;

/// A player at the start screen, with a server that can be made to fail.
class LoginTest : public PracticeTest {
protected:
    // The HTTP client is shared, so the timeouts are set before the first request of the start
    // screen. Tests with slow answers raise them again.
    LoginTest() {
        // Short timeouts, since some tests wait for a server that never answers.
        engine::HttpClient::shared().setTimeouts(milliseconds(2000), milliseconds(2000));
        openStartScreen();
    }
};

TEST_F(LoginTest, ALoginLoadsThePlayersData) {
    ASSERT_TRUE(comes("灯下"));
    EXPECT_TRUE(enters());
    EXPECT_TRUE(RZ::player().getMainCard() && RZ::teams().getDefaultQueue() && RZ::teams().getDefaultformation());
    EXPECT_FALSE(RZZoneUserData::sharedInstance()->zoneUserDatas.empty());
    EXPECT_TRUE(log.mention("loginCallBackPlatForm"));
    EXPECT_TRUE(server().complaints().empty());
}

TEST_F(LoginTest, TapsOnTheIntroDontLogIn) {
    ASSERT_TRUE(comes("灯下"));
    // Looked up while the start screen is shown, since the button isn't there yet during the
    // intro. The taps later go to this same place.
    const engine::Point there = host::findTarget("开始").value();
    auto& touches = engine::Director::shared().touchDispatcher();
    // `frames` pass between two taps. `scatter` is how far the taps are from the button's middle, in points (10 points
    // are a millimetre).
    const struct {
        int frames;
        float scatter;
    } paces[] = {{15, 0}, {20, 8}, {27, 0}, {24, 12}, {30, 0}, {40, 0}};
    for (const auto& [pace, scatter] : paces) {
        SCOPED_TRACE(pace);
        engine::Director::shared().replaceScene(IntroLayer::scene());
        run(60);
        ASSERT_FALSE(StartLayer::running());
        // The start page fades in for half a second before it takes touches.
        for (int frames = 0, taps = 0; frames < 100; frames += pace, ++taps) {
            // Four taps in a row visit the four corners around the button's middle. With a scatter
            // of 8, they are (8, 8), (-8, -8), (8, -8) and (-8, 8).
            const float side = taps % 2 ? -scatter : scatter;
            const engine::Point at = there + engine::Point{side, taps % 4 < 2 ? side : -side};
            touches.touchBegan(0, at);
            // The finger stays down for 5 frames of each pace, so a pace has to be longer than
            // that.
            run(5);
            touches.touchEnded(0, at);
            run(pace - 5);
        }
        // A login set off by one of the taps would have left the start screen by then.
        run(300);
        EXPECT_TRUE(StartLayer::running());
    }
    EXPECT_TRUE(enters());
}

TEST_F(LoginTest, EachFailureShowsItsReasonAndCanBeRetried) {
    constexpr auto kLoginFailed = "没能登录", kNoList = "服务器列表没有送到", kNoServer = "无法连接服务器";
    // One step of the login, how it fails, and the text that the player must see. The same step
    // can have two reasons: a refusal by `LoginServer` is told differently from its silence.
    const struct {
        const char* step;
        Fault fault;
        const char* reason;
    } cases[] = {
        {"login.do", Fault::Refuse, kLoginFailed},
        {"login.do", Fault::Silent, kLoginFailed},
        {"login.do", Fault::Rubbish, kLoginFailed},
        {"serverlist.do", Fault::Rubbish, kNoList},
        {"updatepassport.do", Fault::Refuse, kNoServer},
        {"connect", Fault::Refuse, kNoServer},
        {"LoginServer", Fault::Refuse, "灯塔那边没有回音"},
        {"LoginServer", Fault::Silent, kNoServer},
        {"LoginServer", Fault::Cut, kNoServer},
        {"LoginServer", Fault::Rubbish, kNoServer},
        {"LoadGameZoneData", Fault::Rubbish, "没有送来玩家数据"},
        {"LoadGameRoleData", Fault::Cut, "连接断开了"},
        {"LoadGameRoleData", Fault::Rubbish, "没有送来玩家数据"},
    };
    for (const auto& [step, fault, reason] : cases) {
        SCOPED_TRACE(std::string(step) + " " + std::to_string(static_cast<int>(fault)));
        // Set before the start screen opens, because the first steps run without any tap.
        server().setFault(step, fault);
        RZ::RZGameLoginManager::getInstance().serviceLists.clear();  // without it, he needs no new list
        startOver(StartLayer::scene);
        ASSERT_TRUE(enters(reason));
        // The server has to work again before the retry, which must then lead all the way into the
        // game.
        server().clearFaults();
        tap("重试");
        ASSERT_TRUE(enters());
    }
}

TEST_F(LoginTest, ALoginOnAnotherDeviceIsReportedAndThePlayerCanReturn) {
    ASSERT_TRUE(enters());
    server().act(practice::World::readyAccount, [](practice::Session& here) {
        // A second session of the same player, whose messages are thrown away. Its login makes the
        // server end the first one.
        practice::Session elsewhere(here.world, [](const std::string&) {});
        elsewhere.enter(here.player());
    });
    ASSERT_TRUE(comes("重试"));
    EXPECT_TRUE(shows("别处登录"));
    play("wait 1");
    shoot("thrown-out");
    tap("重试");
    // Long enough for an automatic login to show itself.
    play("wait 10");
    EXPECT_FALSE(shows("招募")) << "the game logged in again by itself, and so ended the other login";
    ASSERT_TRUE(enters());
    // Now the session ends without another login, so the reason from before must not appear again.
    server().act(practice::World::readyAccount, [](practice::Session& here) { here.end(); });
    EXPECT_TRUE(comes("连接断开"));
    EXPECT_FALSE(shows("别处登录"));
}

TEST_F(LoginTest, AServerThatAcceptsNoConnectionIsReported) {
    constexpr auto kNoServer = "无法连接服务器";
    ASSERT_TRUE(comes("灯下"));
    // Comes first, because `silent` then listens on the server's own port.
    server().setFault("connect", Fault::Refuse);
    {
        // The first connection fills the queue of `silent`, so the system keeps the game's connection waiting.
        const LoopbackServer silent(0, AF_INET, server().port());
        RZ::ComService first;
        first.startComm("127.0.0.1", silent.port());
        // The queue counts as filled only after this connection stands, so the game must not try
        // earlier.
        ASSERT_TRUE(waitUntil([&] { return first.takeOutcome() == true; }));
        play("press \"开始\"");
        stage.release();
        // Doesn't use `stage.frame`, because that would wait until the game has connected.
        constexpr int kPatience = 25 * 60;
        // Goes on for 1500 frames at most, and stops as soon as the reason is shown.
        for (int i = 0; i < kPatience && !shows(kNoServer); ++i) {
            engine::Director::shared().mainLoop(engine::Director::kFrameInterval);
            // Frames here run faster than real time, so the pause lets the system and other
            // threads keep up.
            std::this_thread::sleep_for(milliseconds(1));
        }
        EXPECT_TRUE(shows(kNoServer));
    }
    // The block above has ended, so the port is free again for the server.
    server().clearFaults();
    tap("重试");
    EXPECT_TRUE(enters());
}

TEST_F(LoginTest, RetryingOffersAllServers) {
    ASSERT_TRUE(comes("灯下"));
    tap("灯下");
    tap("雪夜");
    // The reason is awaited on a server other than the first choice, to see that retrying keeps
    // what he chose.
    server().setFault("connect", Fault::Refuse);
    ASSERT_TRUE(enters("无法连接服务器"));
    play("tap \"重试\"\nwait 2");
    EXPECT_TRUE(shows("雪夜") && shows("请选择服务器"));
    tap("开始");
    // The server comes back while the game goes on trying.
    ASSERT_TRUE(comes("正在重新连接"));
    server().clearFaults();
    // He has no role on this server yet, so the game asks him to create one.
    EXPECT_TRUE(enters("开始游戏"));

    for (const char* step : {"connect", "LoginServer", "updatepassport.do"}) {
        SCOPED_TRACE(step);
        // Forgets the server chosen in the round before, so that the screen begins with 灯下 again.
        RZ::RZGameLoginManager::getInstance().serverChoice = {};
        startOver(StartLayer::scene);
        ASSERT_TRUE(comes("灯下"));
        tap("灯下");
        tap("雪夜");
        // A refusal by `LoginServer` would show another reason than the one awaited below.
        server().setFault(step, step == std::string("LoginServer") ? Fault::Silent : Fault::Refuse);
        ASSERT_TRUE(enters("无法连接服务器"));
        server().clearFaults();
        // Goes back to the server where he has a role, so this time the attempt leads into the
        // game.
        play("tap \"重试\"\nwait 2\ntap \"雪夜\"\ntap \"灯下\"");
        EXPECT_TRUE(enters());
    }
}

/// On another server, he would have to create a new role.
TEST_F(LoginTest, AServerInMaintenanceStaysChosen) {
    ASSERT_TRUE(enters());
    // Closing the server throws him out of the game, which is how he gets to the retry button.
    server().runCommand("close 灯下");
    // The last tap is on the start button while the server is closed. It must neither enter nor
    // move him to another server.
    play("until \"重试\"\ntap \"重试\"\nuntil \"暂未开放\"\nwait 1\npoke \"开始\"\nwait 1");
    EXPECT_TRUE(shows("灯下") && shows("暂未开放")) << "another server was chosen in place of the closed one";
    shoot("maintenance");
    // He looks at the list, then he looks again when the server has opened.
    play("tap \"灯下\"\nwait 1\ntap 20 20\nwait 1");
    server().runCommand("open 灯下");
    // The prompt replaces the notice of the closed server, which tells that the new list has been
    // taken over.
    play("tap \"灯下\"\nuntil \"请选择服务器\"");
    EXPECT_TRUE(enters());
}

/// Another service may leave out closed servers, instead of marking them, in the list and among those with a hero.
TEST_F(LoginTest, NoOtherServerIsChosenWhileThePlayersOwnIsClosed) {
    const struct {
        // The pages of the service that leave out closed servers. Empty means that both still list
        // them.
        std::set<std::string> pagesWithoutClosed;
        // What stands in place of the server's name while it is closed. If the server list leaves
        // it out, the game can only ask him to choose.
        const char* closed;
    } services[] = {{{}, "灯下"},
                    {{"login.do"}, "灯下"},
                    {{"serverlist.do"}, "选择服务器"},
                    {{"login.do", "serverlist.do"}, "选择服务器"}};
    for (const auto& [pages, closed] : services) {
        SCOPED_TRACE(testing::PrintToString(pages));
        server().change([&pages](practice::World& world) {
            world.pagesWithoutClosed = pages;
            // He has played on both.
            for (const char* realm : {"2", "1"}) world.remember({practice::World::readyAccount, realm});
        });
        ASSERT_TRUE(enters());
        play("server close 灯下\nuntil \"重试\"\ntap \"重试\"\nuntil \"选择服务器\"\nwait 1");
        // He looks at the list, and looks again once the server has opened.
        for (const char* change : {"wait 0", "server open 灯下"}) {
            // Checked before each look at the list. The second pass thus also covers what the
            // first look has left behind.
            EXPECT_TRUE(shows(closed) && !shows("雪夜"));
            // The first tap opens the list, and the one at the screen's corner closes it without a
            // choice.
            play(std::string(change) + "\ntap \"" + closed + "\"\nwait 1\npoke 20 20\nwait 1");
        }
        EXPECT_TRUE(shows("灯下"));
        EXPECT_TRUE(enters());
    }
}

/// The login has left out the closed server, and the list comes once it has opened.
TEST_F(LoginTest, AServerThatOpensDuringTheLoginStaysChosen) {
    server().change([](practice::World& world) { world.pagesWithoutClosed = {"login.do"}; });
    ASSERT_TRUE(enters());
    play("server close 灯下\nuntil \"重试\"");
    // The login's answer comes at once and the list 1.5 seconds later, so the server can open in
    // between.
    server().setFault("serverlist.do", Fault::Slow, milliseconds(1500));
    play("tap \"重试\"\nuntil \"请选择服务器\"");
    server().change([](practice::World& world) { world.realms.front().status = 2; });
    // Waits for either name, so that a wrong choice fails at the next line and not by running out
    // of time.
    EXPECT_TRUE(comes([] { return shows("灯下") || shows("雪夜"); }));
    EXPECT_TRUE(shows("灯下"));
}

TEST_F(LoginTest, ThePlayerFollowsHisHeroToAnotherServer) {
    ASSERT_TRUE(enters());
    play("server close 灯下\nuntil \"重试\"");
    // Moves the role from server 1, 灯下, to server 2, 雪夜, while the first is closed.
    server().change([](practice::World& world) { world.move({practice::World::readyAccount, "1"}, "2"); });
    // The login may leave out closed servers, so it isn't certain yet that his hero has gone.
    play("tap \"重试\"\nuntil \"暂未开放\"\nwait 1");
    EXPECT_TRUE(shows("灯下"));
    // Once his old server is open, its absence from the login can't be due to a closed server any
    // more, so the choice may follow the hero.
    play("server open 灯下\ntap \"灯下\"");
    EXPECT_TRUE(comes("雪夜"));
    // He can still begin anew on the old server.
    play("wait 1\ntap \"雪夜\"\nwait 1\ntap \"灯下\"\nwait 1\ntap \"灯下\"\nwait 1\ntap 20 20\nwait 1");
    // His own choice counts more than the hero's place, even after the list was opened and closed
    // again.
    EXPECT_TRUE(shows("灯下"));
    play("tap \"灯下\"\nwait 1\ntap \"雪夜\"\nwait 1");
    EXPECT_TRUE(enters());
}

/// Another service may leave out closed servers.
TEST_F(LoginTest, AnEmptyServerListMeansThatAllServersAreClosed) {
    // Has to be longer than the delay of 25 seconds, or the list would fail and never arrive
    // empty.
    engine::HttpClient::shared().setTimeouts(milliseconds(60000), milliseconds(60000));
    ASSERT_TRUE(enters());
    server().change([](practice::World& world) { world.pagesWithoutClosed = {"serverlist.do"}; });
    server().setFault("serverlist.do", Fault::Slow, milliseconds(25000));
    // He sees the last list, until the new one comes.
    play("logout\nuntil \"灯下\"\nserver close 雪夜\nserver close 灯下");
    // Both servers are closed and left out, so the list arrives without any entry. The server
    // known from the last list must disappear.
    ASSERT_TRUE(comes("服务器列表没有送到"));
    EXPECT_FALSE(shows("灯下"));
    server().clearFaults();
    play("server open 灯下\ntap \"重试\"");
    EXPECT_TRUE(enters());
}

TEST_F(LoginTest, AServerThatIsListedTwiceCanBeEntered) {
    // Has the same id and name as the first server, so a search by either finds two.
    server().change([](practice::World& world) { world.realms.push_back({"1", "灯下", 0}); });
    EXPECT_TRUE(enters());
}

TEST_F(LoginTest, APlayerComesBackThoughTheUpdateServiceIsDown) {
    for (const Fault fault : {Fault::Refuse, Fault::Silent}) {
        SCOPED_TRACE(static_cast<int>(fault));
        // Removes the fault of the round before, so that each round starts from inside the game.
        server().clearFaults();
        ASSERT_TRUE(enters());
        server().setFault("getmainversion.do", fault);
        play("logout");
        EXPECT_TRUE(enters());
    }
}

TEST_F(LoginTest, AfterAMaintenanceTheGameUsesTheNewFiles) {
    // Each update gets a time 10 seconds after the one before, so two in quick succession still
    // differ.
    auto time = std::filesystem::file_time_type::clock::now();
    // Puts a changed copy of one of the sample's files where the server offers updates. It starts
    // from the sample each time, so `before` is found again although earlier updates have replaced
    // it. If the file doesn't contain `before`, `replace` throws.
    const auto publish = [&](const std::string& file, const std::string& before, const std::string& after) {
        std::string content = engine::Files::shared().read(SAMPLE_WORLD "/" + file).value();
        content.replace(content.find(before), before.size(), after);
        files.write("new/" + file, content);
        std::filesystem::last_write_time(files.path("new/" + file), time += std::chrono::seconds(10));
        server().runCommand("update " + files.path("new"));
    };
    // The update appears between the two scripts.
    const struct {
        const char* before;
        const char* after;
        std::set<std::string> pagesWithoutClosed = {};
    } cases[] = {{"server close 灯下\nuntil \"重试\"\nserver open 灯下", "tap \"重试\""},
                 {"wait 0", "logout"},
                 {"logout\nwait 2\nserver fault connect refuse\ntap \"开始\"\nuntil \"重试\"",
                  "server fault connect none\ntap \"重试\""},
                 {"server close 灯下\nuntil \"重试\"\ntap \"重试\"\nuntil \"暂未开放\"\nwait 1",
                  "server open 灯下\ntap \"灯下\""},
                 {"server close 灯下\nuntil \"重试\"\ntap \"重试\"\nuntil \"选择服务器\"\nwait 1",
                  "server open 灯下\ntap \"选择服务器\"",
                  {"serverlist.do"}},
                 // Meanwhile he has chosen another server.
                 {"server close 灯下\nuntil \"重试\"\ntap \"重试\"\nuntil \"暂未开放\"\nwait 1\ntap \"灯下\"\nwait 1\n"
                  "tap \"雪夜\"\nwait 1",
                  "server open 灯下\ntap \"雪夜\"\nwait 1\ntap \"灯下\""}};
    // Renumbers one message. It is used near the end, where the server pushes a message with code
    // 1005.
    publish("socket/message.plist", "<key>1004</key>", "<key>1005</key>");
    int updates = 0;
    for (const auto& [before, after, pages] : cases) {
        SCOPED_TRACE(after);
        server().change([&pages](practice::World& world) { world.pagesWithoutClosed = pages; });
        ASSERT_TRUE(enters());
        play(before);
        // Each round has a text of its own, so the one from an earlier update can't pass for the
        // new one.
        const std::string text = "更新" + std::to_string(++updates);
        publish("data/TipsInfo.plist", "请选择服务器", text);
        play(after);
        EXPECT_TRUE(comes(text));
    }
    // He can't enter with half of an update, even if the service has gone meanwhile.
    server().setFault("TipsInfo.plist", Fault::Refuse);
    // Published while this file can't be fetched, so the update is known but stays incomplete.
    publish("data/TipsInfo.plist", "请选择服务器", "另一半");
    // At the retry, the service doesn't even answer whether there is an update. The game must
    // still remember that it lacks a file.
    play("logout\nuntil \"重试\"\nwait 1\nserver fault getmainversion.do refuse\ntap \"重试\"\nwait 3");
    EXPECT_FALSE(shows("开始"));
    server().clearFaults();
    tap("重试");
    EXPECT_TRUE(comes("另一半"));

    ASSERT_TRUE(enters());
    // The code has to be looked up in the table from the update, since the sample's table has 1004
    // in its place.
    server().push(practice::World::readyAccount, 1005, practice::Fields().int16(0).flag(false).text("新消息").int16(0));
    EXPECT_TRUE(comes("新消息")) << "the game doesn't know the new message";

    RZElementCache& effects = *RZElementCache::sharedInstance();
    // Loads the effect before its update, and the font is used below for the same reason. Both
    // would stay as they are if the game kept what it had loaded.
    effects.prepareSkill("effect5006");
    // Renames the key of the elements, so the updated effect has none, and its component must come
    // out without children.
    publish("effect/effect5006.json", "Elements", "None");
    const std::string numbers = getMainNum24FontPath();
    const auto heightOfNumbers = [&] { return engine::BitmapLabel::create("7", numbers)->getContentSize().height; };
    const float height = heightOfNumbers();
    // Puts a 1 before the number, so a height of 24, for example, would become 124. Labels created
    // afterwards must be higher.
    publish(numbers, "lineHeight=", "lineHeight=1");
    play("logout");
    ASSERT_TRUE(enters());
    effects.prepareSkill("effect5006");
    EXPECT_EQ(effects.getComponent("effect5006", 0)->getChildrenCount(), 0);
    EXPECT_GT(heightOfNumbers(), height);
}

TEST_F(LoginTest, AServerCanBeChosenOnceItHasOpened) {
    const auto open = [](const std::string& name) {
        server().change([&](practice::World& world) { world.realms.push_back({"3", name, 1}); });
    };
    server().runCommand("close 雪夜");
    ASSERT_TRUE(comes("灯下"));
    // Opened after the start screen has got its list, so the choice works only if the game asks
    // for a newer one.
    server().runCommand("open 雪夜");
    play("wait 1\ntap \"灯下\"\nwait 1\ntap \"雪夜\"\nwait 2");
    EXPECT_TRUE(shows("雪夜") && !shows("灯下"));
    // A new server shows as soon as he opens the list.
    open("晨雾");
    play("tap \"雪夜\"\nwait 1\ntap \"晨雾\"\nwait 1");
    // Nobody has a role on the new server, so the way in leads to the creation of one.
    EXPECT_TRUE(enters("开始游戏"));
}

TEST_F(LoginTest, AfterAFailureThePlayerCanEnterWithoutANewServerList) {
    constexpr auto kNoList = "服务器列表没有送到";
    // `step` fails first and brings him to the retry button. `list` is how the server list then
    // fails.
    const struct {
        const char* step;
        Fault list;
    } cases[] = {
        {"connect", Fault::Refuse},
        {"connect", Fault::Silent},
        {"LoginServer", Fault::Refuse},  // retrying begins with a new login to the account service
    };
    for (const auto& [step, list] : cases) {
        SCOPED_TRACE(std::string(step) + " " + std::to_string(static_cast<int>(list)));
        startOver(StartLayer::scene);
        ASSERT_TRUE(comes("灯下"));
        server().setFault(step, Fault::Refuse);
        ASSERT_TRUE(enters("重试"));
        server().clearFaults();
        // Set after the other faults are cleared, so only the list and a slow login stand in his
        // way.
        server().setFault("serverlist.do", list);
        server().setFault("LoginServer", Fault::Slow);
        // Waits longer than the HTTP timeout of 2 seconds, so even a silent list has failed by the
        // time he taps.
        play("tap \"重试\"\nwait 7\ntap \"开始\"");
        EXPECT_TRUE(comes([&] { return shows(kNoList) || shows("招募"); }));
        EXPECT_FALSE(shows(kNoList));
        server().clearFaults();
    }
}

TEST_F(LoginTest, ASlowServerListHoldsUpNobodyWhoKnowsTheLast) {
    engine::HttpClient::shared().setTimeouts(milliseconds(60000), milliseconds(60000));
    ASSERT_TRUE(enters());
    server().setFault("serverlist.do", Fault::Silent);
    play("logout");
    // The request for the list may last 60 seconds here, so the name has to come from the list he
    // already had.
    EXPECT_TRUE(comes([] { return shows("灯下"); }, 25));
    EXPECT_TRUE(enters());

    // The new list is late, and shows that his server has opened since the last one.
    server().clearFaults();
    play("server close 灯下\nuntil \"重试\"\ntap \"重试\"\nuntil \"暂未开放\"\nserver open 灯下");
    server().setFault("serverlist.do", Fault::Slow, milliseconds(25000));
    // The last known list still says that the server is closed, and it is shown until the late one
    // arrives.
    play("logout\nuntil \"暂未开放\"");
    const StartLayer* screen = StartLayer::running();
    ASSERT_TRUE(comes("请选择服务器"));
    // The same object must still be running. Only its contents may change when the list comes.
    EXPECT_EQ(StartLayer::running(), screen) << "the game looked for updates again";
    EXPECT_TRUE(enters());
}

TEST_F(LoginTest, NothingHidesThePromptWhileThePlayerEnters) {
    engine::HttpClient::shared().setTimeouts(milliseconds(60000), milliseconds(60000));
    ASSERT_TRUE(enters());
    // With a timeout of 60 seconds, the silent step lasts longer than the 30 seconds observed
    // below.
    server().setFault("updatepassport.do", Fault::Silent);
    play("logout\nuntil \"灯下\"\nwait 12\ntap \"开始\"");
    // Looks once a second, because a text that covers the prompt for a moment would be missed by a
    // single check at the end.
    for (int seconds = 0; seconds < 30; ++seconds) {
        play("wait 1");
        ASSERT_TRUE(shows("正在登陆游戏"));
    }
}

TEST_F(LoginTest, TheSupportContactIsHiddenIfTheStoreOffersItsOwn) {
    // A reference to the manager's own field. The last case sets it to an empty string again.
    std::string& configured = RZ::RZGameLoginManager::getInstance().channel;
    // The store's configured channel, the channel that the platform reports, and whether the
    // contact is shown. It is hidden only if both are equal and not empty, so two empty strings
    // don't count as a match.
    for (const auto& [store, channel, isTold] :
         {std::tuple("5f0c", "5f0c", false), {"5f0c", "another", true}, {"5f0c", "", true}, {"", "", true}}) {
        SCOPED_TRACE(channel);
        configured = store;
        // The handler refers to the loop's variables, so it has to be replaced once the loop is
        // over.
        engine::HostBridge::shared().setHandler([&](const std::string& message, const engine::Value&) {
            const engine::Dictionary player{{"sessionid", "session"}, {"userid", "player"}, {"channelString", channel}};
            if (message == "login") engine::HostBridge::shared().postReply("platforminfo", "loginformCall", player);
        });
        startOver(StartLayer::scene);
        run(2);
        ASSERT_TRUE(comes("灯下"));
        EXPECT_EQ(shows("客服"), isTold);
    }
    host::answerGame();
}

TEST_F(LoginTest, AnExpiredSessionIsRenewedWhenThePlayerTriesAgain) {
    ASSERT_TRUE(comes("灯下"));
    tap("灯下");
    tap("雪夜");
    // Happens between his login and his tap, so he tries to enter with a session that the server
    // no longer knows.
    server().startAnew();
    tap("开始");
    ASSERT_TRUE(comes("无法连接服务器"));
    // Repeating the last step alone would fail again. The retry has to fetch a new session, and
    // must keep the chosen server.
    tap("重试");
    EXPECT_TRUE(enters("开始游戏"));
}

TEST_F(LoginTest, TheNextPlayerGetsAServerOfHisOwn) {
    ASSERT_TRUE(enters());
    // From here on, the platform answers with another user, as if somebody else had taken the
    // device.
    engine::HostBridge::shared().setHandler([](const std::string& message, const engine::Value&) {
        const engine::Dictionary next{{"sessionid", "session"}, {"userid", "somebody"}, {"nickname", "Next"}};
        if (message == "login") engine::HostBridge::shared().postReply("platforminfo", "loginformCall", next);
    });
    // Leaves a gap in which the new player is known but his list isn't. In this gap, the last
    // player's server could still be seen or entered.
    server().setFault("serverlist.do", Fault::Slow, milliseconds(1500));
    play("logout");
    bool hasSeenServer = false;
    ASSERT_TRUE(comes([&] {
        // Checked at each look and kept, as the old name might show for just a few frames.
        hasSeenServer |= shows("灯下");
        return shows("Next");
    }));
    // Taps as soon as possible after the change of players, before the list has come.
    play("wait 1\npoke \"开始\"\nwait 0.1");
    EXPECT_FALSE(hasSeenServer || shows("灯下") || shows("正在登陆游戏")) << "he could enter as the last player";
    play("wait 5");
    EXPECT_TRUE(shows("雪夜") && !shows("灯下")) << "the other player's server is still chosen";
    EXPECT_TRUE(enters("开始游戏"));
    host::answerGame();
}

TEST_F(LoginTest, ANewRoleIsFoundEvenIfTheAnswerToItsCreationWasLost) {
    ASSERT_TRUE(comes("灯下"));
    tap("灯下");
    tap("雪夜");
    ASSERT_TRUE(enters("开始游戏"));
    server().setFault("CreateRole", Fault::Silent);
    play("wait 2\ntap \"开始游戏\"");
    ASSERT_TRUE(comes("没有回音"));
    server().clearFaults();
    tap("重试");
    // He isn't asked to create a role a second time, so the first one must have been found.
    ASSERT_TRUE(enters());
}

/// Each answer during the login restarts the timeout for the next answer.
TEST_F(LoginTest, EachAnswerRestartsTheTimeoutForANewPlayer) {
    // Lets the given time pass and then delivers the answer directly, without the server.
    const auto hear = [this](auto answer, float seconds) {
        play("wait " + std::to_string(seconds));
        RZ::deliver(answer);
    };
    ASSERT_TRUE(comes("灯下"));
    tap("灯下");
    tap("雪夜");
    ASSERT_TRUE(enters("开始游戏"));
    // With the server silent on both requests, only the answers delivered here can keep the login
    // going.
    for (const char* request : {"CreateRole", "LoadGameRoleData"}) server().setFault(request, Fault::Silent);
    play("wait 2\ntap \"开始游戏\"");
    RZ::CreateRoleResponse created;
    created.loginResult = 1;
    hear(created, 8);
    RZ::LoginServerResponse welcome;
    welcome.loginResult = 1;
    // 16 seconds have passed since the request, but no more than 8 between two answers.
    hear(welcome, 8);
    EXPECT_FALSE(shows("没有回音"));

    hear(RZ::LoadGameContainerDataResponse(), 15);
    hear(RZ::LoadMissionDataResponse(), 15);
    // Now 45 seconds have passed since the welcome, and 15 since the last answer, so a timeout for
    // the whole login would have struck.
    play("wait 15");
    EXPECT_FALSE(shows("没有送来玩家数据"));
    // Without further answers, the failure must come after all.
    EXPECT_TRUE(comes("没有送来玩家数据"));
}

/// When everybody enters at once, the player's data may take longer than the game waits at first.
TEST_F(LoginTest, EachAttemptWaitsLongerForThePlayersData) {
    // The delay stays the same for both attempts. The first gives up before 28 seconds, so the
    // second can succeed only by waiting longer.
    server().setFault("LoadGameRoleData", Fault::Slow, std::chrono::seconds(28));
    ASSERT_TRUE(enters("没有送来玩家数据"));
    tap("重试");
    EXPECT_TRUE(enters());
}

/// A list that changes under his finger would make him choose another server.
TEST_F(LoginTest, TheOpenServerListStaysAsItIs) {
    ASSERT_TRUE(comes("灯下"));
    server().change([](practice::World& world) { world.realms.push_back({"3", "晨雾", 3}); });
    server().setFault("serverlist.do", Fault::Slow, milliseconds(1500));
    // He taps again because nothing has happened yet.
    play("tap \"灯下\"\nwait 0.5\ntap \"灯下\"\nwait 0.6");
    // 1.1 seconds after the first tap, the answer is still under way. The list opens with what is
    // known, and the second tap must not put it off.
    EXPECT_TRUE(shows("所有服务器"));
    play("wait 3");
    // The answer has arrived by now, but the open list must not change.
    EXPECT_FALSE(shows("晨雾"));
    shoot("server-list");
    // Opened a second time, the list shows the new server, although this answer is late as well.
    play("tap 20 20\nwait 1\ntap \"灯下\"\nwait 1.1");
    EXPECT_TRUE(shows("晨雾"));
    play("tap 20 20\nwait 1");
    // If he enters before the list has opened, it doesn't open any more.
    server().setFault("updatepassport.do", Fault::Slow, milliseconds(1500));
    // The tap on the start button comes while the list is still waiting to open.
    play("tap \"灯下\"\nwait 0.3\ntap \"开始\"\nwait 1");
    EXPECT_FALSE(shows("所有服务器"));
    EXPECT_TRUE(enters());

    // The new list says that his server has opened again.
    play("server close 灯下\nuntil \"重试\"\ntap \"重试\"\nuntil \"暂未开放\"\nserver open 灯下\ntap \"灯下\"\nwait 4");
    // The list has to open here too, even though the news of the reopened server arrives while he
    // waits for it.
    EXPECT_TRUE(shows("所有服务器"));
    tap("灯下");
    EXPECT_TRUE(enters());
}

/// He taps the server's name again, just as the list opens there.
TEST_F(LoginTest, ATapOnAServerThatHeHasntSeenDoesntChooseIt) {
    ASSERT_TRUE(comes("灯下"));
    play("wait 1");
    server().setFault("serverlist.do", Fault::Slow, milliseconds(2000));
    const engine::Point name{320, 484};  // where the list's last row will be
    poke(name, 66);
    EXPECT_TRUE(shows("所有服务器"));
    // The last row now lies under the same point. A choice would close the list, so its title
    // shows that the tap had no effect.
    poke(name, 60);
    EXPECT_TRUE(shows("所有服务器"));
}

TEST_F(LoginTest, AFailureShowsOverTheOpenServerList) {
    server().runCommand("close 灯下");
    ASSERT_TRUE(comes("暂未开放"));
    server().setFault("serverlist.do", Fault::Silent);
    // Opens the list and asks for a new one, which never comes. The failure is reported while the
    // list is open.
    tap("灯下");
    ASSERT_TRUE(comes("服务器列表没有送到"));
    server().clearFaults();
    tap("重试");
    ASSERT_TRUE(comes("暂未开放"));
    // After the retry, the list must open and take a choice as before.
    play("wait 1\ntap \"灯下\"\nwait 1\ntap \"雪夜\"");
    EXPECT_TRUE(enters("开始游戏"));
}

/// A silent platform isn't reported as a failure: the player may be typing his password there.
TEST_F(LoginTest, ThePlatformsLoginCanBeRepeatedIfNoAnswerComes) {
    constexpr auto kWaits = "正在等待平台登录";
    // Takes the game's request for a login and never answers it.
    const auto ignore = [](const std::string&, const engine::Value&) {};
    engine::HostBridge::shared().setHandler(ignore);
    startOver(StartLayer::scene);
    ASSERT_TRUE(comes(kWaits));
    EXPECT_FALSE(shows("没能登录"));
    // The platform answers again, but the game doesn't ask by itself. That takes the tap on the
    // retry button.
    host::answerGame();
    tap("重试");
    ASSERT_TRUE(comes("灯下"));

    // The platform's answer comes late, and again while he enters.
    engine::HostBridge::shared().setHandler(ignore);
    startOver(StartLayer::scene);
    ASSERT_TRUE(comes(kWaits));
    const auto answer = [] {
        const engine::Dictionary player{{"sessionid", "session"}, {"userid", practice::World::readyAccount}};
        engine::HostBridge::shared().postReply("platforminfo", "loginformCall", player);
    };
    // Nobody has tapped since the notice appeared, so the late answer alone must bring the login
    // forward.
    answer();
    ASSERT_TRUE(comes([&] { return shows("灯下") && !shows(kWaits); }, 5));
    // Keeps him waiting at this step, so the second answer arrives in the middle of entering. It
    // must not throw him back.
    server().setFault("updatepassport.do", Fault::Slow, milliseconds(1500));
    play("tap \"开始\"");
    answer();
    EXPECT_TRUE(comes("招募"));
    host::answerGame();
}

TEST_F(LoginTest, APlayerWithoutANameShowsAsLoggedIn) {
    engine::HostBridge::shared().setHandler([](const std::string& message, const engine::Value&) {
        // Without a nickname, the screen needs another text to show that he is logged in.
        const engine::Dictionary nameless{{"sessionid", "session"}, {"userid", "player"}};
        if (message == "login") engine::HostBridge::shared().postReply("platforminfo", "loginformCall", nameless);
    });
    startOver(StartLayer::scene);
    EXPECT_TRUE(comes("已登录"));
    host::answerGame();
}

TEST_F(LoginTest, ALoginWithTheGamesOwnAccountReplacesThePlatforms) {
    const auto logIn = [](const std::string& password) {
        // The results go to whichever start screen is running when the answer comes, so one has to
        // be open.
        RZ::RZGameLoginManager::getInstance().userlogin(
            "Ada", password, [](const RZ::RZUserLoginData& data) { StartLayer::running()->onUserLoginCompleted(data); },
            [] { StartLayer::running()->onUserLoginFailed(); });
    };
    // A silent platform can't log anybody in, so the name shown below must come from the game's
    // own account.
    engine::HostBridge::shared().setHandler([](const std::string&, const engine::Value&) {});
    startOver(StartLayer::scene);
    run(2);
    bool isRegistered = false;
    RZ::RZGameLoginManager::getInstance().registerAccountNumber(
        "Ada", "secret", [&](const RZ::RZRegisterData&) { isRegistered = true; }, {});
    // The account has to exist before he logs in, or the right password would fail like the wrong
    // one.
    ASSERT_TRUE(comes([&] { return isRegistered; }));
    logIn("wrong");
    EXPECT_TRUE(comes("登录失败"));
    logIn("secret");
    EXPECT_TRUE(comes("Ada"));
    EXPECT_TRUE(enters("开始游戏"));
    // The password has been sent twice by now, at the registration and at the login, and must not
    // be in the log.
    EXPECT_FALSE(log.mention("secret"));

    std::string lastPlayer;
    // The service itself has to remember the name, not just the screen.
    RZ::RZGameLoginManager::getInstance().getSocialLoginType(
        [&](const RZ::RZGetGameSocialLoginTypeResponse& login) { lastPlayer = login.nickName; }, {});
    EXPECT_TRUE(comes([&] { return lastPlayer == "Ada"; }, 10));
    host::answerGame();
}

TEST_F(LoginTest, AMissingGameVersionBlocksNoLogin) {
    // With no version to compare with, the game must not take itself for outdated.
    server().change([](practice::World& world) { world.gameVersion.clear(); });
    EXPECT_TRUE(enters());
}

TEST_F(LoginTest, AnOutdatedGameQuitsAfterATouch) {
    // The game first asks the player to update it, even if the server list is empty.
    server().change([](practice::World& world) { world.realms.clear(); });
    RZDirector::sharedDirector()->setVersion("0.9.9");
    ASSERT_TRUE(comes("请更新"));
    // A touch after half a second is ignored. One that comes a second later ends the game.
    host::play(stage, "wait 0.5\ntap 20 20");
    EXPECT_FALSE(stage.hasEnded()) << "the game quit before he could read the reason";
    host::play(stage, "wait 1\ntap 20 20");
    EXPECT_TRUE(stage.hasEnded());
}

TEST_F(LoginTest, AnOutdatedGameIsReportedEvenIfTheServerListIsSlow) {
    // More than the delay of 15 seconds, so the list would arrive in the end.
    engine::HttpClient::shared().setTimeouts(milliseconds(20000), milliseconds(20000));
    ASSERT_TRUE(enters());
    server().change([](practice::World& world) { world.gameVersion = "1.1.0"; });
    server().setFault("serverlist.do", Fault::Slow, milliseconds(15000));
    play("logout");
    // Whichever text comes first decides: the demand to update must not wait for the list.
    ASSERT_TRUE(comes([] { return shows("请更新") || shows("灯下"); }));
    EXPECT_TRUE(shows("请更新"));
}

TEST_F(LoginTest, WaitsForASlowServer) {
    engine::HttpClient::shared().setTimeouts(milliseconds(10000), milliseconds(10000));
    // All five steps are slow in the same login, so each must have a timeout that is long enough,
    // and none may use up another's.
    for (const char* step : {"login.do", "serverlist.do", "updatepassport.do", "LoginServer", "LoadGameRoleData"}) {
        server().setFault(step, Fault::Slow);
    }
    EXPECT_TRUE(enters());
}

/// When everybody enters at once, the server may need longer than the game waits at first.
TEST_F(LoginTest, EachAttemptWaitsLongerForTheServer) {
    // Stays in force for all attempts, so he gets in only when one of them waits longer than 70
    // seconds.
    server().setFault("LoginServer", Fault::Slow, std::chrono::seconds(70));
    EXPECT_TRUE(comes(
        [&] {
            for (const char* button : {"重试", "开始"}) {
                // Compares the whole label, since 开始 is also the beginning of 开始游戏.
                if (host::findLabel([&](const std::string& label) { return label == button; })) tap(button);
            }
            return shows("招募");
        },
        600));
}

TEST_F(LoginTest, WhoeverWaitsForAServerCanChooseAnother) {
    for (const char* step : {"updatepassport.do", "LoginServer"}) {
        SCOPED_TRACE(step);
        // Long enough for the cancel button to appear before the request fails by itself.
        engine::HttpClient::shared().setTimeouts(milliseconds(20000), milliseconds(20000));
        startOver(StartLayer::scene);
        ASSERT_TRUE(comes("灯下"));
        server().setFault(step, Fault::Silent);
        play("tap \"开始\"\nuntil \"取消\"\nwait 1");
        shoot("long-wait");
        // Cancelling must leave the start screen usable, so that he can open the list and choose
        // another server.
        tap("取消");
        server().clearFaults();
        play("wait 1\ntap \"灯下\"\nwait 1\ntap \"雪夜\"\nwait 1");
        EXPECT_TRUE(enters("开始游戏"));
        // Chooses 灯下 again, since the next round begins by waiting for this name.
        play("logout\nuntil \"雪夜\"\nwait 1\ntap \"雪夜\"\nwait 1\ntap \"灯下\"\nwait 1");
    }
}

/// After several failures, the game waits for minutes.
TEST_F(LoginTest, WhoeverWaitsForTheAccountServiceCanBeginAnew) {
    // Retries after each failure until the text appears. With every attempt the game is willing to
    // wait longer, until it offers to cancel.
    const auto triesUntil = [this](const char* text) {
        return comes(
            [&] {
                if (shows("重试")) tap("重试");
                return shows(text);
            },
            300);
    };
    server().setFault("login.do", Fault::Silent);
    ASSERT_TRUE(triesUntil("取消"));
    play("wait 1\ntap \"取消\"\nwait 1");
    server().clearFaults();
    // The first attempt after cancelling may already succeed. If not, the retry button is tapped
    // again.
    EXPECT_TRUE(triesUntil("灯下"));
    EXPECT_TRUE(enters());
}

}  // namespace
