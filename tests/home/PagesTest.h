#pragma once

#include "Views/framework/LoadingLayer.h"
#include "tests/start/PracticeTest.h"

/// A test on the pages around the hub: the player has logged in, and has been playing for a while.
class PagesTest : public PracticeTest {
protected:
    explicit PagesTest(engine::Size window = {640, 960}, bool realTime = false) : PracticeTest(realTime, window) {}
    ~PagesTest() override { LoadingLayer::clearSharedInstance(); }

public:
    static void onServer(const std::function<void(practice::Player& player)>& change) {
        server().with(practice::World::readyAccount, change);
    }

protected:
    void SetUp() override {
        openStartScreen();
        ASSERT_TRUE(enters());
    }
    void TearDown() override { EXPECT_TRUE(server().complaints().empty()); }

    void open(LoadingData* page) {
        LoadingLayer::replaceScene(page);
        settle();
    }
    void openPopup(LoadingData* popup) {
        LoadingLayer::showLayer(popup);
        settle();
    }
    /// Until nothing loads any more, and the screen takes touches.
    void settle() {
        EXPECT_TRUE(waitUntil([this] {
            run(3);
            return !LoadingLayer::getIsLoading() && engine::Director::shared().touchDispatcher().isEnabled();
        }));
        run(20);
    }
    void run(int frames) {
        while (frames-- > 0) stage.frame();
    }
    void play(const std::string& script) { host::play(stage, script); }
    void tap(const std::string& text) { play("tap \"" + text + "\""); }
    /// Plays on until the text shows.
    bool comes(const std::string& text) {
        return waitUntil([&] {
            stage.frame();
            return shows(text);
        });
    }
    void shoot(const std::string& name) { stage.saveScreenshot(TEST_PICTURES "/" + name + ".png"); }
};
