#pragma once

#include "Views/framework/LoadingLayer.h"
#include "tests/start/PracticeTest.h"

/// A test that begins with the practice player in the game, on any page.
class LoggedInTest : public PracticeTest {
protected:
    explicit LoggedInTest(engine::Size window = {640, 960}) : PracticeTest(false, window) {
        openStartScreen();
        EXPECT_TRUE(enters());
    }
    ~LoggedInTest() override { LoadingLayer::clearSharedInstance(); }

    void run(int frames) {
        while (frames-- > 0) stage.frame();
    }
    /// Until nothing loads any more, all has been drawn, and the screen takes touches.
    void settle() {
        do run(5);
        while (LoadingLayer::getIsLoading() || !engine::Director::shared().touchDispatcher().isEnabled());
        run(5);
    }
    void open(LoadingData* page) {
        LoadingLayer::replaceScene(page);
        settle();
    }
    void play(const std::string& script) { host::play(stage, script); }
    /// Plays on until it comes true.
    bool comes(const std::function<bool()>& condition) {
        return waitUntil([&] {
            stage.frame();
            return condition();
        });
    }
    void shoot(const std::string& name) {
        const auto width = static_cast<int>(stage.size().width);
        EXPECT_TRUE(stage.saveScreenshot(TEST_PICTURES "/" + name + "-" + std::to_string(width) + ".png"));
    }
};
