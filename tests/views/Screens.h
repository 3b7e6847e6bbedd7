#pragma once

#include "Views/framework/LoadingLayer.h"
#include "Views/start/StartOver.h"
#include "engine/base/Log.h"
#include "tests/support/StageTest.h"

/// Opens screens with the game's own loader.
class ScreensTest : public StageTest {
protected:
    ScreensTest() {
        engine::setLogSink([](std::string_view) {});
    }
    void TearDown() override {
        forgetGame();
        StageTest::TearDown();
        engine::setLogSink({});
    }

    void run(int frames) {
        for (int i = 0; i < frames; ++i) director.mainLoop(engine::Director::kFrameInterval);
    }
    /// Runs until nothing is loading any more and everything has been drawn.
    void settle() {
        run(3);
        for (int i = 0; i < 1000 && LoadingLayer::getIsLoading(); ++i) run(1);
        run(3);
    }
};
