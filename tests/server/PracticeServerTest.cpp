/*
 * Runs a practice server inside the test process and drives the game's own client code against it.
 * Network answers reach a test while frames are run by hand, so each wait calls frame() until its
 * condition holds. A message goes from the dispatch through process() to onMessage, which next()
 * replaces for as long as it waits. Tests first call enter(), then read the LoginServerResponse,
 * then send further requests. Delegates, handlers, search paths and the passport are global, so
 * the fixture sets them up and resets them around each test.
 */
#include "Login/RZGameLoginManager.h"
#include "Login/RZGamePassportInfo.h"
#include "Protocol/CreateRoleRequest.h"
#include "Protocol/CreateRoleResponse.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/LoginServerRequest.h"
#include "Protocol/LoginServerResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "Socket/SocketHub.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "sample/server/Server.h"
#include "sample/server/answers/Records.h"
#include "tests/support/Wait.h"

#include <gtest/gtest.h>
#include <httplib.h>
#include <json/reader.h>

#include <optional>
#include <sstream>

namespace {

using practice::Fault;

/// Logs in with the game's own code: to the account service, then to the game server.
class PracticeServer : public testing::Test, RZ::RZMessageDelegate, RZ::RZSocketDelegate {
protected:
    // The members are built before this body runs, so the server already exists when the client's
    // global hooks are set.
    PracticeServer() {
        engine::setLogSink([](std::string_view) {});
        engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
        RZ::registDelegate(this);
        RZ::setConnectionLostHandler([this] { ++timesLost; });
    }
    // Runs before the members are destroyed, so the handlers that use this object are removed
    // while onMessage and timesLost still exist.
    ~PracticeServer() override {
        engine::HttpClient::shared().cancelAll();
        RZ::stopConnectToServer();
        RZ::unregistSocketDelegate();
        RZ::unregistDelegate(this);
        RZ::setConnectionLostHandler({});
        RZ::setGamePassportInfo({});
        engine::Files::shared().setSearchPaths({});
        engine::setLogSink({});
    }

    // Together with the failure callback this gives isConnected three states: empty means no
    // answer yet, and enter() waits until it is filled.
    void onSocketDidConnect() override { isConnected = true; }
    void onSocketConnetFailed() override { isConnected = false; }
    // Accepts every code, as next() picks messages by class and not by code.
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override { onMessage(response); }

    // Passes 0 as elapsed time, so tests count frames instead of game seconds. The scheduler runs
    // first, then the responses are handed out.
    static void frame() {
        engine::Director::shared().scheduler().update(0);
        RZ::dispatchServerResponses();
    }

    /// Waits for the next message of this class. Skips all messages that come before it.
    template <class Message>
    Message next() {
        // Holds a copy, so the result doesn't depend on how long the response object lives after
        // the callback.
        std::optional<Message> found;
        onMessage = [&](RZ::RZServerResponse* response) {
            // Keeps the first match if one dispatch brings several of this class. The later ones
            // are dropped, not queued.
            if (const auto* message = dynamic_cast<Message*>(response); message && !found) found = *message;
        };
        // The comma runs a frame before each check. A timeout marks the test as failed but doesn't
        // stop it: the caller gets a default Message.
        EXPECT_TRUE(waitUntil([&] { return frame(), found.has_value(); })) << bareClassName<Message>();
        // The handler above refers to the local variable found, so it must be replaced before this
        // method returns.
        onMessage = [](RZ::RZServerResponse*) {};
        return found.value_or(Message());
    }

    /// Logs in to the account service and to the chosen game server. Returns false if one of them fails.
    bool enter(const std::string& account, const std::string& realm = "1") {
        // Returning true means that the socket is connected and the login message is sent. The
        // game server's verdict comes later, as a LoginServerResponse that the test must read
        // itself.
        const RZ::RZGameLoginRequest request{.type = 25, .fid = "session", .nickName = "Ada", .userId = account};
        std::optional<bool> outcome;
        const auto failed = [&] { outcome = false; };
        // The second request starts inside the first one's success callback. Both share the same
        // failure callback, so a single outcome covers the two stages.
        manager.login(
            request,
            [&](const RZ::RZGameLoginData&) {
                manager.postLoginedServer(
                    realm,
                    [&](const RZ::RZGameLoginData& data) {
                        // The connection step below reads address, port and credentials back from
                        // this global passport.
                        RZ::setGamePassportInfo(RZ::RZGamePassportInfo(data, request, ""));
                        outcome = true;
                    },
                    failed);
            },
            failed);
        EXPECT_TRUE(waitUntil([&] { return frame(), outcome.has_value(); }));
        if (!outcome.value_or(false)) return false;
        // A second login in the same test would otherwise see the old result and stop waiting at
        // once.
        isConnected.reset();
        const RZ::RZGamePassportInfo& passport = *RZ::getGamePassportInfo();
        RZ::connectToServer(this, {passport.serverIP, passport.serverPort, passport.fid});
        EXPECT_TRUE(waitUntil([&] { return frame(), isConnected.has_value(); }));
        if (!isConnected.value_or(false)) return false;

        RZ::sendMsg(RZ::LoginServerRequest{passport.fid, passport.psw, passport.time, ""});
        return true;
    }

    // Must stay above manager, whose initializer asks this server for its web port.
    practice::Server server{{.world = SAMPLE_WORLD, .delay = std::chrono::milliseconds(50)}};
    RZ::RZGameLoginManager manager{
        engine::Dictionary{{"webServer", "http://127.0.0.1:" + std::to_string(server.webPort()) + "/"}}};
    // Does nothing by default, so process() can be called when no next() is waiting.
    std::function<void(RZ::RZServerResponse*)> onMessage = [](RZ::RZServerResponse*) {};
    std::optional<bool> isConnected;
    int timesLost = 0;
};

TEST_F(PracticeServer, ANewPlayerCreatesARoleAndLoadsIt) {
    ASSERT_TRUE(enter("newcomer"));
    // A loginResult of 2 answers an account without a role on this server; 1 answers one that has
    // a role.
    EXPECT_EQ(next<RZ::LoginServerResponse>().loginResult, 2);

    // The first two use the card that is accepted below, so the name is at fault. The third uses
    // the name that is accepted below, so the card is.
    const std::pair<RZ::CreateRoleRequest, int> refused[] = {{{.cardId = 12010002, .name = "八字"}, 100003},
                                                             {{.cardId = 12010002, .name = "守灯的乌尔里"}, 100002},
                                                             {{.cardId = 12011076, .name = "怕黑的邮差"}, 100004}};
    for (const auto& [request, error] : refused) {
        RZ::sendMsg(request);
        EXPECT_EQ(next<RZ::CreateRoleResponse>().failedReason.errorID, error) << request.name;
    }
    RZ::sendMsg(RZ::CreateRoleRequest{.cardId = 12010002, .name = "怕黑的邮差"});
    // Success shows as a new LoginServerResponse, now with 1 instead of 2.
    EXPECT_EQ(next<RZ::LoginServerResponse>().loginResult, 1);

    RZ::sendMsg(RZ::LoadGameRoleDataRequest());
    const auto role = next<RZ::LoadGameRoleDataResponse>();
    EXPECT_EQ(role.name, "怕黑的邮差");
    ASSERT_EQ(role.cardUnits.size(), 1u);
    EXPECT_EQ(role.cardUnits[0].resID, 12010002);
    EXPECT_TRUE(role.cardUnits[0].isMainCard);
}

TEST_F(PracticeServer, APlayerIsLoadedAndStaysConnectedThroughHeartbeats) {
    ASSERT_TRUE(enter("player"));
    EXPECT_EQ(next<RZ::LoginServerResponse>().loginResult, 1);
    RZ::sendMsg(RZ::LoadGameZoneDataRequest());
    const auto zones = next<RZ::LoadGameZoneDataResponse>();
    ASSERT_EQ(zones.worldZones.size(), 2u);
    EXPECT_TRUE(zones.worldZones[0].isLevelClear);
    EXPECT_EQ(zones.worldZones[1].subZones.at(0).openSceneLevel, 3);

    RZ::sendMsg(RZ::LoadGameRoleDataRequest());
    // One request brings both answers. The role must be read first, because waiting for the teams
    // would skip a role that arrives before them.
    const auto role = next<RZ::LoadGameRoleDataResponse>();
    const auto teams = next<RZ::LoadGameQueueDataResponse>();
    // A failed ASSERT in here leaves only the lambda; the test goes on after it.
    server.with("player", [&](practice::Player& player) {
        ASSERT_EQ(role.cardUnits.size(), player.cards.size());
        EXPECT_EQ(role.cardUnits.back().guid, player.cards.back().guid);
        EXPECT_EQ(role.cardUnits.back().skillUnits.size(), 0u);
        EXPECT_EQ(role.cardUnits[0].gemUnits.at(1).gemID, 30011201);
        EXPECT_EQ(teams.queueUnits.at(0).positionUnits.at(0).cardID, player.mainCard().guid);
    });

    // Two periods make 1500 frames. Messages that arrive during this loop are dropped, as no
    // next() is waiting.
    constexpr int kFramesPerHeartBeat = 750;
    for (int i = 0; i < 2 * kFramesPerHeartBeat; ++i) frame();
    const practice::Properties changed{{"level", 25}};
    EXPECT_TRUE(server.push("player", practice::message::UpdateRoleProp,
                            practice::Fields().blocks16(changed, practice::property)));
    // Receiving the pushed level shows that the connection still carries messages after the
    // heartbeats.
    EXPECT_EQ(next<RZ::UpdateRolePropResponse>().propUnits.at(0).value, 25);
    EXPECT_EQ(timesLost, 0);
    EXPECT_TRUE(server.complaints().empty());
}

TEST_F(PracticeServer, AConnectionThatEndsWithinAFrameIsLostAndTheNextLoginWorks) {
    ASSERT_TRUE(enter("player"));
    next<RZ::LoginServerResponse>();
    server.setFault("LoadGameRoleData", Fault::Cut);
    RZ::sendMsg(RZ::LoadGameRoleDataRequest());
    ASSERT_TRUE(waitUntil([&] { return frame(), timesLost > 0; }));

    // The second login asks for the same data again, so the fault has to go first.
    server.clearFaults();
    ASSERT_TRUE(enter("player"));
    EXPECT_EQ(next<RZ::LoginServerResponse>().loginResult, 1);
    RZ::sendMsg(RZ::LoadGameRoleDataRequest());
    EXPECT_FALSE(next<RZ::LoadGameQueueDataResponse>().queueUnits.empty());
    // Still 1: the new login and its requests haven't counted as another loss.
    EXPECT_EQ(timesLost, 1);
}

TEST_F(PracticeServer, EachStepOfTheLoginCanBeMadeToFail) {
    for (const char* page : {"login.do", "updatepassport.do"}) {
        // Slow only delays the answer, so the login still works. The first entry names std::pair
        // because the list's type can't be deduced from bare braces.
        for (const auto& [fault, works] :
             {std::pair(Fault::Refuse, false), {Fault::Cut, false}, {Fault::Rubbish, false}, {Fault::Slow, true}}) {
            server.setFault(page, fault);
            EXPECT_EQ(enter("player"), works) << page << static_cast<int>(fault);
        }
        server.clearFaults();
    }
    // The last round, updatepassport.do with Slow, succeeded and left a connection. It ends here
    // so that the next login has to connect anew.
    RZ::stopConnectToServer();
    server.setFault("connect", Fault::Refuse);
    EXPECT_FALSE(enter("player"));
    server.clearFaults();

    server.setFault("LoginServer", Fault::Refuse);
    // This fault strikes after the point where enter() returns, so enter() succeeds and the error
    // is in the response.
    ASSERT_TRUE(enter("player"));
    EXPECT_EQ(next<RZ::LoginServerResponse>().errorUnit.errorID, 100001);
    RZ::stopConnectToServer();

    server.setFault("LoginServer", Fault::Rubbish);
    ASSERT_TRUE(enter("player"));
    EXPECT_GT(next<RZ::LoginServerResponse>().loginResult, 3);
    EXPECT_TRUE(server.complaints().empty());
}

TEST_F(PracticeServer, ACommandThatMakesNoSenseIsRefusedWithTheReason) {
    ASSERT_TRUE(enter("player"));
    next<RZ::LoginServerResponse>();
    const struct {
        const char* order;
        const char* reason;
    } refused[] = {
        {"dance", "unknown command; practice_server --help lists all"},
        {"fault login slow", "there is no step login"},
        {"fault Nonsense none", "there is no step Nonsense"},
        {"fault all slow", "there is no step all"},
        {"fault connect slow", "connect can only be refused"},
        {"choose Nonsense reversed", "there is no request Nonsense"},
        {"choose login.do reversed", "there is no request login.do"},
        {"choose Nonsense usual", "there is no request Nonsense"},
        {"choose all varied", "a number is missing"},
        {"clock", "something is missing"},
        {"clock noon", "noon is no time of day\n  clock TIME "},
        {"clock 12:30", "12:30 is no time of day"},
        {"clock 1260", "1260 is no time of day"},
        {"clock 2400", "2400 is no time of day"},
        {"clock -100", "-100 is no time of day"},
        {"stay player", "something is missing"},
        {"stay player long", "long is no number above 0"},
        {"stay guest 600", "guest isn't in the game"},
        {"send player 10002 byte:x", "byte:x needs a number"},
        {"close 城门", "there is no game server 城门"},
        {"update /nowhere", "there is no folder /nowhere"},
    };
    // Each reason is compared as a prefix, so a message may go on after it, for example with the
    // usage text that "clock noon" checks in part.
    for (const auto& [order, reason] : refused) {
        try {
            server.runCommand(order);
            ADD_FAILURE() << order;
        } catch (const std::exception& mistake) {
            EXPECT_TRUE(std::string(mistake.what()).starts_with(reason)) << order << ": " << mistake.what();
        }
    }
    // These run in order on one server: 灯下 is closed before it is opened, and "stay player" works
    // because player is logged in. The times 0 and 2359 are accepted, while 1260 and 2400 are
    // refused above.
    for (const char* order :
         {"clock 0", "clock 0900", "clock 2359", "stay player 600", "stay player 600s", "close 灯下", "open 灯下",
          "update " SAMPLE_WORLD "/update", "fault login.do refuse", "fault updatepassport.do refuse",
          "fault files.json refuse", "fault LoginServer refuse", "fault connect refuse", "choose all reversed",
          "choose all varied 3", "choose LoginServer reversed"}) {
        EXPECT_NO_THROW(server.runCommand(order)) << order;
    }
}

TEST_F(PracticeServer, ALoginNeedsAPassFromTheAccountService) {
    ASSERT_TRUE(enter("player"));
    // Takes the answer to the valid login out of the way, so that the next one read belongs to the
    // made-up credentials.
    next<RZ::LoginServerResponse>();
    RZ::sendMsg(RZ::LoginServerRequest{"player", "player", 1, ""});
    EXPECT_EQ(next<RZ::LoginServerResponse>().errorUnit.errorID, 501129);
}

TEST_F(PracticeServer, EachServerHasItsOwnPlayers) {
    // The same account gets 1 on server 1, where it has a role, but 2 here.
    ASSERT_TRUE(enter("player", "2"));
    EXPECT_EQ(next<RZ::LoginServerResponse>().loginResult, 2);
}

TEST_F(PracticeServer, ServesEachFileOfTheUpdateInItsListedSize) {
    httplib::Client client("127.0.0.1", server.webPort());
    const auto get = [&](const std::string& page) { return client.Get(page).value(); };
    Json::Value files;
    std::istringstream(get("/update/files.json").body) >> files;
    // Without this check an empty list would pass, as the loop would compare nothing.
    ASSERT_GT(files.size(), 0u);
    for (const Json::Value& file : files) {
        // The two parts are joined without a separator, so "p" has to bring its own slash.
        const std::string name = file["p"].asString() + file["n"].asString();
        EXPECT_EQ(get("/update/" + name).body.size(), file["s"].asUInt64()) << name;
    }
    EXPECT_EQ(get("/update/../socket/message.plist").status, 404);
    // The same path with its dots written as %2e, so a check on the plain text alone wouldn't be
    // enough.
    EXPECT_EQ(get("/update/%2e%2e/socket/message.plist").status, 404);
}

TEST_F(PracticeServer, RefusesAPortThatIsInUse) {
    // The fixture's server already holds both ports. Each is tried separately, and the constructor
    // itself has to throw.
    EXPECT_THROW(practice::Server({.world = SAMPLE_WORLD, .port = server.port()}), std::runtime_error);
    EXPECT_THROW(practice::Server({.world = SAMPLE_WORLD, .webPort = server.webPort()}), std::runtime_error);
}

}  // namespace
