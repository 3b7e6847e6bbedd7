#pragma once

#include "Login/Payments.h"
#include "Login/RZGameLoginManager.h"
#include "RZApplication.h"
#include "Socket/SocketConfig.h"
#include "Socket/SocketHub.h"
#include "Utils/RZDirector.h"
#include "Utils/Random.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/start/EntryPatience.h"
#include "Views/start/StartLayer.h"
#include "Views/start/StartOver.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "host/driver/HostAnswers.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Script.h"
#include "host/driver/Targets.h"
#include "sample/server/Server.h"
#include "tests/support/LogLines.h"
#include "tests/support/ScreenReport.h"
#include "tests/support/ServedWorld.h"
#include "tests/support/TemporaryFiles.h"

#include <gtest/gtest.h>

namespace message = practice::message;

/// A test that plays the game, with all its screens, against a practice server in its own process. Each test begins
/// with a new world at nine o'clock, without faults or changed answers, with the usual timeouts, and with the same
/// random numbers, so no test has to restore them. The game has forgotten the players of earlier tests.
class PracticeTest : public testing::Test {
protected:
    explicit PracticeTest(engine::Size window = {640, 960})
        : stage({.size = window,
                 .assets = world(),
                 .data = files.path("data/"),
                 .pictures = TEST_PICTURES,
                 .hasAnswered = [](const engine::Traffic& game) { return server().hasAnswered(game); }}) {
        seedRandom(1);
        server().startAnew();
        // At nine o'clock on the server's clock, no event is open, and none will begin or end soon.
        server().runCommand("clock 900");
        setWindow(window);
        RZ::RZGameLoginManager::getInstance() = RZ::RZGameLoginManager(RZ::readSocketConfig());
        entryPatience()->reset();
        engine::HttpClient::shared().setTimeouts();
        RZApplication::installScreens();
        RZ::acceptPayments();
    }
    ~PracticeTest() override { setWindow({640, 960}); }

    /// All tests share one server, and a world that names its address.
    static practice::Server& server() {
        static practice::Server instance(
            {.world = SAMPLE_WORLD, .bytesPerSecond = 5'000'000, .delay = std::chrono::seconds(2)});
        return instance;
    }

    static const std::string& world() {
        static const TemporaryFiles folder;
        static const std::string path = makeServedWorld(folder, server());
        return path;
    }

    /// Goes to the start screen, past the update and the intro.
    static void openStartScreen() {
        RZDirector::sharedDirector()->setVersion("1.0.0");
        host::answerGame();
        startOver(StartLayer::scene);
    }
    static bool shows(const std::string& text) {
        return host::findLabel([&](const std::string& label) { return label.find(text) != label.npos; }).has_value();
    }
    void play(const std::string& script) { host::play(stage, script); }
    /// Taps the label with this text, or the picture with this name.
    void tap(const std::string& name) { play("tap \"" + name + "\""); }
    void tap(engine::Point at) { play("tap " + place(at)); }
    /// Taps at once, even if the game ignores the tap. Then runs this many frames.
    void poke(engine::Point at, int frames) {
        play("poke " + place(at));
        run(frames);
    }
    /// The point as a PLACE in a script.
    static std::string place(engine::Point at) { return std::to_string(at.x) + ' ' + std::to_string(at.y); }
    void run(int frames) {
        while (frames-- > 0) stage.frame();
    }
    /// Plays on until `isSo` returns true. Returns false if that takes more than `patience` seconds of game time.
    bool comes(const std::function<bool()>& isSo, int patience = 300) {
        for (int left = 60 * patience; left > 0; --left) {
            stage.frame();
            if (isSo()) return true;
        }
        return false;
    }
    bool comes(const std::string& text) {
        return comes([&] { return shows(text); });
    }
    /// Plays on until nothing is loading any more, the screen takes touches, and the first animations have ended.
    void settle() {
        EXPECT_TRUE(comes([this] {
            run(2);
            return !LoadingLayer::getIsLoading() && engine::Director::shared().touchDispatcher().isEnabled();
        }));
        run(20);
    }
    void open(LoadingData* page) {
        LoadingLayer::replaceScene(page);
        settle();
    }
    /// Saves a screenshot for people to look at.
    void shoot(const std::string& name) {
        const auto width = static_cast<int>(stage.size().width);
        EXPECT_TRUE(stage.saveScreenshot(name + "-" + std::to_string(width) + ".png"));
    }

    /// Presses the start button whenever it is visible, until the text shows.
    bool enters(const std::string& text = "招募") {
        return comes([&] {
            if (host::findLabel([](const std::string& label) { return label == "开始"; })) tap("开始");
            return shows(text);
        });
    }

    /// Waits until the game offers a new login because an answer is missing. The server then works again, and the player
    /// accepts the offer and enters the game.
    void connectAgain() {
        ASSERT_TRUE(comes("重新连接"));
        play("wait 1");
        server().clearFaults();
        tap("重新连接");
        ASSERT_TRUE(comes("开始"));
        EXPECT_TRUE(enters());
        settle();
    }

    /// Sets the size of the window, and forgets the game, whose frames and pictures were scaled for the old size.
    static void setWindow(engine::Size window) {
        forgetGame();
        auto* sizes = RZDirector::sharedDirector();
        sizes->setScreenSize(window);
        engine::Director::shared().setContentScaleFactor(sizes->getContentScaleFactor());
    }

    const LogLines log;
    const TemporaryFiles files;
    host::Stage stage;
    const ScreenReport report;
};
