/*
 * Runs the login manager against an HTTP server in the same process and checks both what it sends
 * and what it makes of the answers. The fixture starts the server first, because the manager needs
 * its address. A test sets answer and status, starts an operation, usually through outcomeOf(),
 * and reads the last request from asked. Answers reach the callbacks when the scheduler is
 * updated, so a wait has to keep updating it. Confidential values contain the word "secret", so
 * that one search of the log finds them.
 */
#include "Login/RZGameLoginManager.h"
#include "Login/RZGamePassportInfo.h"
#include "Utils/Json.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "tests/support/LogLines.h"
#include "tests/support/RunningServer.h"
#include "tests/support/Wait.h"

#include <gtest/gtest.h>

#include <functional>
#include <optional>

namespace {

/// An account service that answers every request with `answer` and keeps the last request.
class AccountService : public testing::Test {
protected:
    AccountService() {
        // Takes a POST to any path. The handler runs on a thread of the server, so answer and
        // status must be set before a request starts, and asked may be read once its answer has
        // come.
        server.Post("/.*", [this](const httplib::Request& request, httplib::Response& response) {
            asked = request;
            response.status = status;
            response.set_content(answer, "application/json");
        });
        running.emplace(server);
        manager.emplace(engine::Dictionary{{"webServer", running->address("/")}, {"appId", "7"}});
    }
    ~AccountService() override {
        // No request may outlive the test, as its callbacks refer to the test's variables. The
        // server has to stop here too: answer and asked are declared after running and would
        // otherwise be destroyed while the handler could still use them.
        engine::HttpClient::shared().cancelAll();
        running.reset();
    }

    /// Runs the operation. Returns "completed" or "failed", depending on which callback the operation has called.
    template <class Operation>
    std::string outcomeOf(Operation operation) {
        std::string outcome;
        // The text is appended, not assigned, so an operation that calls both callbacks at once
        // yields "completedfailed" and matches neither expected result. If no callback comes in
        // time, the result is empty.
        operation([&](const auto&...) { outcome += "completed"; }, [&] { outcome += "failed"; });
        comes([&] { return !outcome.empty(); });
        return outcome;
    }

    static bool comes(const std::function<bool()>& isSo) {
        return waitUntil([&] {
            engine::Director::shared().scheduler().update(0);
            return isSo();
        });
    }

    httplib::Server server;
    std::optional<RunningServer> running;
    std::string answer;
    int status = 200;
    httplib::Request asked;
    const LogLines log;
    std::optional<RZ::RZGameLoginManager> manager;
    RZ::RZGameLoginRequest request{
        .type = 25, .fid = "secret-session", .gameId = "7", .userType = 3, .version = "1.2.0"};
};

TEST_F(AccountService, ALoginReturnsTheAccountAndTheGameServersAddress) {
    answer = R"({"nickName":"Ada","sid":"4_2","uid":"secret-uid","serverIP":"10.0.0.1","serverPort":8810,)"
             R"("time":5000000000})";
    RZ::RZGameLoginData data;
    // The inner callback keeps a copy of completed, because this lambda's parameters are gone when
    // the answer comes. data lives outside the lambda, so a reference to it is enough.
    ASSERT_EQ(outcomeOf([&](auto completed, auto failed) {
                  manager->login(
                      request,
                      [&, completed](const RZ::RZGameLoginData& answered) {
                          data = answered;
                          completed();
                      },
                      failed);
              }),
              "completed");
    const auto posted = parseJsonObject(asked.body);
    ASSERT_TRUE(posted);
    EXPECT_EQ(asked.path, "/login.do");
    EXPECT_EQ(asked.get_header_value("Content-Type"), "application/json; charset=utf-8");
    EXPECT_EQ(jsonText(*posted, "fid"), "secret-session");
    // The request's type 25 and userType 3 travel together as one number, 2503.
    EXPECT_EQ(jsonNumber(*posted, "userType"), 2503);
    EXPECT_EQ(manager->loginedServer.serviceName, "Ada");
    EXPECT_EQ(manager->loginedServer.sid, "4_2");

    const RZ::RZGamePassportInfo passport(data, request, "North");
    EXPECT_EQ(passport.serverIP, "10.0.0.1");
    EXPECT_EQ(passport.serverPort, 8810);
    EXPECT_EQ(passport.time, 5000000000);
    // fid and psw are both filled from the uid in the answer, not from the fid that was sent with
    // the request.
    EXPECT_EQ(passport.fid, "secret-uid");
    EXPECT_EQ(passport.psw, "secret-uid");
    EXPECT_FALSE(log.mention("secret"));
}

TEST_F(AccountService, ANewServerListReplacesTheOldOneAndBeginsWithTheBestServer) {
    manager->serviceLists = {{"old", "0", 1}};
    manager->qqNumber = "kept";
    // Numbers and texts are read alike: sid 2 becomes "2", and isEnabled "2" counts as open. The
    // entry 17 and the one with [] are kept too, so there are five entries, with the open b and c
    // in front.
    answer = R"({"dataVersion":"1.2.3","gameServerDatas":[{"serverName":"a","sid":"1","isEnabled":0},)"
             R"({"serverName":"b","sid":2,"isEnabled":"2"},17,{"isEnabled":[]},{"serverName":"c","isEnabled":1}]})";
    const auto list = [&](auto completed, auto failed) { manager->getServiceList(request, completed, failed); };
    ASSERT_EQ(outcomeOf(list), "completed");
    EXPECT_EQ(manager->version, "1.2.3");
    EXPECT_EQ(manager->qqNumber, "kept");
    ASSERT_EQ(manager->serviceLists.size(), 5u);
    EXPECT_EQ(manager->serviceLists[0].serviceName, "b");
    EXPECT_EQ(manager->serviceLists[0].sid, "2");
    EXPECT_EQ(manager->serviceLists[1].serviceName, "c");

    // The list has the wrong type here and reads as an empty one. It replaces the five servers
    // without failing the operation, and the number under contect replaces "kept".
    answer = R"({"contect":{"1":"12345"},"gameServerDatas":"none"})";
    ASSERT_EQ(outcomeOf(list), "completed");
    EXPECT_EQ(manager->qqNumber, "12345");
    EXPECT_TRUE(manager->serviceLists.empty());
}

TEST_F(AccountService, APhonesLastLoginAndTheGamesOwnAccountsAreRead) {
    answer = R"({"type":25,"nickName":"Ada","dataVersion":"1.2.3","result":1,"userId":"7","sessionId":"secret"})";
    RZ::RZGetGameSocialLoginTypeResponse social;
    manager->getSocialLoginType([&](const auto& answered) { social = answered; }, {});
    ASSERT_TRUE(comes([&] { return social.type == 25; }));
    EXPECT_EQ(asked.path, "/socialtype.do");
    EXPECT_EQ(jsonText(*parseJsonObject(asked.body), "openUUID"), RZ::deviceIdentifier());
    EXPECT_EQ(social.nickName + social.dataVersion, "Ada1.2.3");

    RZ::RZUserLoginData account;
    manager->userlogin("Ada", "word", [&](const auto& answered) { account = answered; }, {});
    ASSERT_TRUE(comes([&] { return account.result == 1; }));
    EXPECT_EQ(account.nickName + account.userId + account.sessionId, "Ada7secret");
    EXPECT_FALSE(log.mention("secret"));
}

TEST_F(AccountService, AUserTypeIsWrittenBehindTheNumber) {
    EXPECT_EQ(manager->getUserTypeStr(25), "");
    manager->userType = 3;
    EXPECT_EQ(manager->getUserTypeStr(25), " (25.3)");
}

/// Sends a payment to the account service. The game forgets the payment only if `completed` is called.
auto delivery(RZ::RZGameLoginManager& manager, const std::string& receipt) {
    return [&manager, receipt](auto completed, auto failed) {
        manager.getBuyItemCall("order 1", receipt, completed, failed);
    };
}

TEST_F(AccountService, InvalidAnswersAndErrorsFailEveryOperation) {
    // The 5000 brackets are nested so deeply that the parser has to give up on them without
    // running out of stack.
    const std::pair<int, std::string> answers[] = {
        {200, ""}, {200, "[1,2]"}, {200, "<html>"}, {200, std::string(5000, '[')}, {500, "{}"}, {404, "{}"}};
    for (const auto& [code, text] : answers) {
        status = code;
        answer = text;
        EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->login(request, done, failed); }), "failed");
        EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->getServiceList(request, done, failed); }), "failed");
        EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->postLoginedServer("1", done, failed); }), "failed");
        EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->userlogin("a", "b", done, failed); }), "failed");
        EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->registerAccountNumber("a", "b", done, failed); }),
                  "failed");
        // Any answer with code 200 means that the service has received the receipt. Only a web page doesn't: it comes
        // from somebody else, such as a Wi-Fi's login page.
        const bool isDelivered = code == 200 && text != "<html>";
        // The empty text, "[1,2]" and the brackets count as delivered, though the five operations
        // above fail on them.
        EXPECT_EQ(outcomeOf(delivery(*manager, "receipt")), isDelivered ? "completed" : "failed");
    }
}

TEST_F(AccountService, AFailedLoginStillNamesTheAccount) {
    // The code makes the login fail, but the fields in the body are still taken over into the
    // manager.
    status = 500;
    answer = R"({"nickName":"Ada","sid":"4_2","uid":"secret-uid"})";
    EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->login(request, done, failed); }), "failed");
    EXPECT_EQ(manager->loginedServer.serviceName, "Ada");
    EXPECT_EQ(manager->loginedServer.sid, "4_2");
    EXPECT_EQ(manager->uid, "secret-uid");
    EXPECT_FALSE(log.mention("secret"));
}

TEST_F(AccountService, FieldsOfTheWrongTypeReadAsEmpty) {
    answer = R"({"result":{"a":1},"nickName":[1],"serverPort":"x","time":1e300,"uid":null,"code":-1.5,"desc":{}})";
    EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->login(request, done, failed); }), "completed");
    EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->userlogin("a", "b", done, failed); }), "completed");
    EXPECT_EQ(outcomeOf([&](auto done, auto failed) { manager->registerAccountNumber("a", "b", done, failed); }),
              "completed");
    EXPECT_EQ(manager->uid, "");
}

TEST_F(AccountService, AnImpossiblePortReadsAsZero) {
    // These numbers would turn into others if they were simply cut to fewer bits. The last one
    // would even look like a real port: 4294976106 - 4294967296 = 8810.
    for (const char* port : {"-1", "65536", "4294976106"}) {
        answer = std::string(R"({"serverPort":)") + port + "}";
        // Starts at a value that isn't expected, so a 0 proves that the callback was called.
        int read = -1;
        outcomeOf([&](auto done, auto failed) {
            manager->postLoginedServer(
                "1", [&, done](const RZ::RZGameLoginData& data) { read = data.serverPort, done(); }, failed);
        });
        EXPECT_EQ(read, 0) << port;
    }
}

TEST_F(AccountService, AWifisLoginPageDoesntCountAsAReceiptsDelivery) {
    // What counts is how the text begins, after a byte order mark, white space, a comment or an
    // XML header. "Bought <html>" further down begins with a word and is therefore accepted.
    for (const char* page : {"\xEF\xBB\xBF\r\n<!DOCTYPE HTML><p>Log in", "<!-- v2 --><html>",
                             "<script>top.location='/'</script>", "<?xml version=\"1.0\"?>\n<HTML xmlns=''>"}) {
        answer = page;
        EXPECT_EQ(outcomeOf(delivery(*manager, "receipt")), "failed") << page;
    }
    for (const char* thanks : {"ok", "<result>1</result>", "Bought <html>"}) {
        answer = thanks;
        EXPECT_EQ(outcomeOf(delivery(*manager, "receipt")), "completed") << thanks;
    }
}

/// The platform may have switched to another account between two logins.
TEST(Logins, OnlyTheNewestRequestsAnswerCounts) {
    httplib::Server server;
    server.Post("/login.do", [](const auto& in, auto& out) {
        const std::string player = jsonText(*parseJsonObject(in.body), "userId");
        // Holds the first answer back, so it arrives after the second. The test would prove little
        // if the answers came in the order of the requests.
        if (player == "first") std::this_thread::sleep_for(std::chrono::milliseconds(200));
        out.set_content(R"({"uid":")" + player + R"(","sid":")" + player + R"("})", "application/json");
    });
    const RunningServer running(server);
    RZ::RZGameLoginManager manager(engine::Dictionary{{"webServer", running.address("/")}});
    std::string heard;
    // This request is older than both logins, and neither of its callbacks may be called once they
    // have begun.
    manager.getServiceList(
        {}, [&] { heard += "list"; }, [&] { heard += "no list"; });
    for (const char* player : {"first", "second"}) {
        manager.login({.userId = player}, [&](const RZ::RZGameLoginData& data) { heard += data.fId; }, {});
    }
    EXPECT_TRUE(waitUntil([] {
        engine::Director::shared().scheduler().update(0);
        // Waits until no request is left, not just until something has been heard. Otherwise the
        // late answer to the first login would go untested.
        const auto unanswered = engine::HttpClient::shared().unanswered();
        return unanswered && unanswered->empty();
    }));
    EXPECT_EQ(heard + manager.uid + manager.loginedServer.sid, "secondsecondsecond");
}

TEST_F(AccountService, AReceiptIsSentUnchangedAndNotLogged) {
    // Unescaped, the & would end the receipt and add a second orderID, the + would read as a
    // space, and the # would cut off the rest.
    const std::string receipt = "a+b/c==&orderID=forged #%";
    EXPECT_EQ(outcomeOf(delivery(*manager, receipt)), "completed");
    EXPECT_EQ(asked.path, "/appstore.do");
    EXPECT_EQ(asked.get_param_value("orderID"), "order 1");
    EXPECT_EQ(asked.get_param_value("receipt"), receipt);
    EXPECT_EQ(asked.body, "");
    status = 503;
    EXPECT_EQ(outcomeOf(delivery(*manager, receipt)), "failed");
    EXPECT_FALSE(log.mention("a+b"));
    // The same characters as they look once they are escaped for the address.
    EXPECT_FALSE(log.mention("a%2B"));
}

}  // namespace
