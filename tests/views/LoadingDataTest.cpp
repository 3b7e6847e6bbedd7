#include "Data/RZResourceManager.h"
#include "Protocol/ActivityEndResponse.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LoginServerResponse.h"
#include "Protocol/ResetMapLocationResponse.h"
#include "Socket/SentRequests.h"
#include "Socket/SocketHub.h"
#include "Views/framework/CommonScreens.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "tests/support/Bytes.h"
#include "tests/support/LogLines.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/RunningServer.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"
#include "tests/views/Screens.h"

namespace {

using engine::Files;
using engine::SpriteFrameCache;
using engine::TextureCache;

const std::string kCommon = "iphone/ui/ui-common.pvr.ccz", kForm = "iphone/ui/ui-cardform.pvr.ccz";

class LoadingDataTest : public ScreensTest {
protected:
    static LoadingData* opener(std::vector<LoadingDataUnit> units) {
        return LoadingData::create({.name = "test", .units = std::move(units), .view = makeScreen<engine::Layer>()});
    }
    /// How many frames the popup takes to open.
    int framesToOpen(LoadingData* data) {
        LoadingLayer::showLayer(data);
        int frames = 0;
        for (; LoadingLayer::getIsLoading() && frames < 10000; ++frames) run(1);
        return frames;
    }
};

class SheetsTest : public LoadingDataTest {
protected:
    SheetsTest() { Files::shared().setSearchPaths({SAMPLE_WORLD}); }
    ~SheetsTest() override { Files::shared().setSearchPaths({}); }
};

TEST_F(SheetsTest, SpriteSheetsStayLoadedAsLongAsAScreenNeedsThem) {
    LoadingLayer::replaceScene(opener({spriteSheet("ui-common"), spriteSheet("ui-cardform")}));
    settle();
    const engine::Ref<engine::Texture> common = TextureCache::shared().textureForKey(kCommon);
    ASSERT_TRUE(common);
    EXPECT_TRUE(SpriteFrameCache::shared().findSpriteFrame("head_bg.png"));

    LoadingLayer::replaceScene(opener({spriteSheet("ui-common")}));
    settle();
    EXPECT_EQ(TextureCache::shared().textureForKey(kCommon), common.get()) << "the picture was loaded twice";
    EXPECT_FALSE(TextureCache::shared().textureForKey(kForm));
    EXPECT_FALSE(SpriteFrameCache::shared().findSpriteFrame("head_bg.png"));
}

TEST_F(SheetsTest, ReleasingOldSpriteSheetsKeepsTheNewOnes) {
    auto& resources = *RZResourceManager::sharedInstance();
    auto former = resources.loadResourceData(kCommon, kUnitSpriteSheet, "");
    RZResourceManager::clearSharedInstance();
    const auto current = resources.loadResourceData(kCommon, kUnitSpriteSheet, "");
    former.reset();
    EXPECT_TRUE(SpriteFrameCache::shared().findSpriteFrame("btn_close.png"));
}

class RequestsTest : public LoadingDataTest, protected RZ::RZSocketDelegate {
protected:
    RequestsTest() {
        files.write("socket/message.plist",
                    "<plist><dict><key>10002</key><string>LoginServerResponse</string>"
                    "<key>11912</key><string>ActivityEndResponse</string></dict></plist>");
        RZ::connectToServer(this, {.port = server.port(), .account = "player"});
    }
    ~RequestsTest() override {
        RZ::stopConnectToServer();
        RZ::unregistSocketDelegate();
    }
    void onSocketDidConnect() override {}
    void onSocketConnetFailed() override {}

    static std::string frame(std::int32_t code, std::int32_t number) { return wire::frame(code, wire::i32(number)); }

    TemporaryFiles files;
    LoopbackServer server;
    std::string story;
};

TEST_F(RequestsTest, ARequestEndsOnlyWithTheExpectedReply) {
    const Peer peer = server.accept();
    const auto takes = [&](const std::string& frames, bool isLoadingAfterwards) {
        peer.send(frames);
        return waitUntil([&] {
            run(1);
            return LoadingLayer::getIsLoading() == isLoadingAfterwards;
        });
    };
    LoadingLayer::showLayer(
        opener({spriteSheet("one"), serverRequest<RZ::LoginServerResponse>(RZ::LoadShopListRequest{})}));
    run(3);
    EXPECT_EQ(peer.receive(6), std::string("\x06\x00\x9D\x2C\x00\x00", 6));
    EXPECT_TRUE(takes(frame(11912, 1), true));
    EXPECT_TRUE(takes(frame(10002, 2), false));
}

TEST_F(RequestsTest, AScreenDoesntOpenWithoutAUsableReply) {
    const Peer peer = server.accept();
    // The reply says that the screen can't open, another message says so before, or no reply comes.
    for (const std::int32_t answer : {10002, 11912, 0}) {
        SCOPED_TRACE(answer);
        LoadingData* data = opener({serverRequest<RZ::LoginServerResponse>(
            RZ::LoadShopListRequest{}, [](const RZ::LoginServerResponse& reply) { return reply.loginResult == 1; })});
        data->plan.units[0].isRefusal = [](const RZ::ActivityEndResponse&) {};
        data->plan.onGivenUp = [this] { story += "elsewhere "; };
        data->closeFunc = [this](int result) { story += "closed" + std::to_string(result) + " "; };
        LoadingLayer::showLayer(data);
        run(1);
        if (answer) peer.send(frame(answer, 2));
        int frames = 0;
        while (LoadingLayer::getIsLoading() && frames++ < 5000) {
            run(1);
            if (answer) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_EQ(std::exchange(story, ""), "closed1 elsewhere ");
        EXPECT_EQ(frames > 1190, answer == 0);
        EXPECT_EQ(scene().getChildrenCount(), 0) << "something is left of the load";
    }
}

TEST_F(LoadingDataTest, GivesUpAfterOneTimeoutForAllRequests) {
    commonScreens().silence = [](auto) { return LoadingData::create({}); };
    const auto request = serverRequest<RZ::LoginServerResponse>(RZ::LoadShopListRequest{});
    EXPECT_NEAR(framesToOpen(opener({request, request, request})), 1200 + 4, 1)
        << "the game didn't wait exactly once for a dead connection";
}

/// Answers may come in any order, and the same one twice. A request that may be refused waits alone, so that a page
/// that doesn't open leaves no answers behind.
TEST_F(LoadingDataTest, RequestsWaitTogetherExceptOneThatMayBeRefused) {
    const RZ::LoadShopListRequest request{};
    const auto isUsable = [](const RZ::LoginServerResponse&) { return true; };
    const int before = RZ::countSent(RZ::LoadShopListRequest::code);
    const auto sentAfter = [&](auto answer) {
        RZ::deliver(answer);
        run(5);
        return RZ::countSent(RZ::LoadShopListRequest::code) - before;
    };
    LoadingLayer::showLayer(opener(
        {serverRequest<RZ::LoginServerResponse>(request), serverRequest<RZ::LoginServerResponse>(request),
         spriteSheet("between"), serverRequest<RZ::ActivityEndResponse>(request),
         serverRequest<RZ::LoginServerResponse>(request, isUsable), serverRequest<RZ::ActivityEndResponse>(request)}));
    run(5);
    EXPECT_EQ(sentAfter(RZ::ActivityEndResponse()), 3);
    EXPECT_EQ(sentAfter(RZ::ActivityEndResponse()), 3);
    EXPECT_EQ(sentAfter(RZ::LoginServerResponse()), 3);
    EXPECT_EQ(sentAfter(RZ::LoginServerResponse()), 4);
    EXPECT_EQ(sentAfter(RZ::ActivityEndResponse()), 4);
    EXPECT_EQ(sentAfter(RZ::LoginServerResponse()), 5);
    EXPECT_TRUE(LoadingLayer::getIsLoading());
    sentAfter(RZ::ActivityEndResponse());
    EXPECT_FALSE(LoadingLayer::getIsLoading());
}

TEST_F(LoadingDataTest, OnlyUnansweredRequestsAreRepeatedAndEachWaitIsLonger) {
    const RZ::LoadShopListRequest request{};
    int frames = 0;
    std::vector<int> waits, sent;
    commonScreens().silence = [&](const std::function<void()>& again) {
        waits.push_back(std::exchange(frames, 0));
        sent.push_back(RZ::countSent(RZ::LoadShopListRequest::code));
        if (waits.size() < 3) again();
        return LoadingData::create({});
    };
    const engine::Ref<LoadingData> data(
        opener({serverRequest<RZ::LoginServerResponse>(request), serverRequest<RZ::ActivityEndResponse>(request),
                serverRequest<RZ::LoginServerResponse>(request)}));
    LoadingLayer::showLayer(data.get());
    run(5);
    RZ::ActivityEndResponse answer;
    RZ::deliver(answer);
    for (; LoadingLayer::getIsLoading() && frames < 30'000; ++frames) run(1);
    ASSERT_EQ(waits.size(), 3);
    for (std::size_t i = 1; i < waits.size(); ++i) {
        EXPECT_GT(waits[i], waits[i - 1]);
        EXPECT_EQ(sent[i], sent[i - 1] + 2);
    }
    EXPECT_TRUE(data->isIncomplete);
}

/// While the player is asked whether to repeat the requests, their answers may still come.
TEST_F(LoadingDataTest, AnswersThatComeAfterTheTimeoutCount) {
    commonScreens().silence = [](auto) {
        RZ::LoginServerResponse late;
        RZ::deliver(late);
        return LoadingData::create({});
    };
    const engine::Ref<LoadingData> data(opener({serverRequest<RZ::LoginServerResponse>(RZ::LoadShopListRequest{})}));
    EXPECT_GT(framesToOpen(data.get()), 1200);
    EXPECT_FALSE(data->isIncomplete);
}

TEST_F(LoadingDataTest, EachPartOfAReplyRestartsTheTimeout) {
    commonScreens().silence = [](auto) { return LoadingData::create({}); };
    auto request = serverRequest<RZ::LoginServerResponse>(RZ::LoadShopListRequest{});
    request.parts = {[](const RZ::ActivityEndResponse&) {}};
    LoadingLayer::showLayer(opener({request}));
    run(1100);
    RZ::ActivityEndResponse part;
    RZ::deliver(part);
    run(1100);
    EXPECT_TRUE(LoadingLayer::getIsLoading());
    run(200);
    EXPECT_FALSE(LoadingLayer::getIsLoading());
}

TEST_F(LoadingDataTest, ManyMessagesBeforeAReplyRestartTheTimeout) {
    commonScreens().silence = [](auto) { return LoadingData::create({}); };
    LoadingLayer::showLayer(opener({serverRequest<RZ::LoginServerResponse>(RZ::LoadShopListRequest{})}));
    const auto hear = [this](int messages, int framesBetween) {
        for (int i = 0; i < messages; ++i) {
            RZ::ActivityEndResponse news;
            RZ::deliver(news);
            run(framesBetween);
        }
    };
    hear(1500, 1);
    EXPECT_TRUE(LoadingLayer::getIsLoading());
    hear(150, 10);
    EXPECT_FALSE(LoadingLayer::getIsLoading()) << "occasional messages kept the load waiting";
}

/// If nothing handles the reply, the screen stays empty. Then the log must say why.
TEST_F(LoadingDataTest, AnUnhandledReplyIsLogged) {
    LoadingLayer::showLayer(opener({serverRequest<RZ::ResetMapLocationResponse>(RZ::LoadShopListRequest{})}));
    run(3);
    const LogLines log;
    RZ::ResetMapLocationResponse reply;
    RZ::deliver(reply);
    EXPECT_TRUE(log.mention("test waits for message"));
}

TEST_F(LoadingDataTest, DownloadsIntoTheWritableDirectoryOnly) {
    httplib::Server web;
    web.Get("/.*", [](const httplib::Request& request, httplib::Response& response) {
        response.status = request.path == "/missing.png" ? 404 : 200;
        response.set_content("picture", "image/png");
    });
    const RunningServer running(web);

    const TemporaryFiles parent;
    const std::string writable = Files::shared().searchPaths().front() + "writable/";
    std::filesystem::create_directory(writable);
    Files::shared().setWritablePath(writable);
    const struct {
        const char* file;
        const char* folder;  ///< the files that the writable directory and its parent contain afterwards
    } cases[]{{"new.png", "new.png"}, {"missing.png", "new.png"}, {"../up.png", "new.png"},
              {"..", "new.png"},      {"a\\b.png", "new.png"},    {"", "new.png"}};
    for (const auto& [file, folder] : cases) {
        SCOPED_TRACE(file);
        LoadingLayer::showLayer(opener({{.dataType = kUnitDownload, .path = file, .strUrl = running.address("/")}}));
        EXPECT_TRUE(waitUntil([&] {
            run(1);
            return !LoadingLayer::getIsLoading();
        }));
        std::string found;
        for (const auto& entry :
             std::filesystem::recursive_directory_iterator(std::filesystem::path(writable) / "..")) {
            if (entry.is_regular_file()) found += entry.path().filename();
        }
        EXPECT_EQ(found, folder);
    }
    Files::shared().setWritablePath("");
}

}  // namespace
