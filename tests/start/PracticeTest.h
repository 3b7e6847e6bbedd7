#pragma once

#include "Data/Tips.h"
#include "Login/RZGamePassportInfo.h"
#include "RZDirector.h"
#include "Socket/SocketHub.h"
#include "UserData/RZUserData.h"
#include "Utils/Time.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/start/StartLayer.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "engine/scene/Director.h"
#include "host/driver/HostAnswers.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Script.h"
#include "sample/server/Server.h"
#include "tests/support/LogLines.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"

#include <gtest/gtest.h>

/// A test that plays against a server in its own process.
class PracticeTest : public testing::Test {
protected:
    explicit PracticeTest(bool realTime = false, engine::Size window = {640, 960})
        : stage({.size = window, .assets = SAMPLE_WORLD, .data = files.path("data/"), .pictures = TEST_PICTURES, .realTime = realTime}) {
        setWindow(window);
        setTimeUnitWords(getTimeUnitWord);
        files.write("data/socket/socketConfig.plist",
                    "<plist><dict><key>webServer</key><string>http://127.0.0.1:" + std::to_string(server().webPort()) +
                        "/</string></dict></plist>");
    }
    ~PracticeTest() override {
        server().behave();
        RZ::stopConnectToServer();
        RZ::setConnectionLostHandler({});
        RZ::setGamePassportInfo({});
        RZ::RZUserData::clearSharedInstance();
        setWindow({640, 960});
    }

    /// One for all tests, since the game reads its address only once.
    static practice::Server& server() {
        static practice::Server instance(
            {.world = SAMPLE_WORLD, .bytesPerSecond = 5'000'000, .delay = std::chrono::milliseconds(300)});
        return instance;
    }

    /// Goes to the start screen, past the update and the intro.
    static void openStartScreen() {
        RZDirector::sharedDirector()->setVersion("1.0.0");
        host::answerGame();
        engine::Director::shared().runWithScene(StartLayer::scene());
    }
    static bool shows(const std::string& text) {
        return host::findLabel([&](const std::string& label) { return label.find(text) != label.npos; }).has_value();
    }
    /// Plays on, in a hurry, until the text shows; presses the start button whenever it is there.
    bool enters(const std::string& text = "招募") {
        return waitUntil([&] {
            if (host::findLabel([](const std::string& label) { return label == "开始"; })) {
                host::play(stage, "tap \"开始\"");
            }
            stage.frame();
            return shows(text);
        });
    }

    /// Frames and pictures have the size of the window that they were read for.
    static void setWindow(engine::Size window) {
        LoadingLayer::clearSharedInstance();
        engine::SpriteFrameCache::shared().removeSpriteFrames();
        engine::TextureCache::shared().removeAllTextures();
        auto* sizes = RZDirector::sharedDirector();
        sizes->setScreenSize(window);
        engine::Director::shared().setContentScaleFactor(sizes->getContentScaleFactor());
    }

    const LogLines log;
    const TemporaryFiles files;
    host::Stage stage;
};
