#pragma once

#include "engine/scene/Director.h"

#include <gtest/gtest.h>

/// Runs an empty scene in a window of 640 x 960, with a finger to touch it, and clears the engine after each test.
class StageTest : public testing::Test {
protected:
    StageTest() {
        director.setWinSize({640, 960});
        director.replaceScene(engine::Scene::create());
        director.mainLoop(0);
    }
    void TearDown() override { director.purge(); }

    engine::Scene& scene() { return *director.getRunningScene(); }
    void frames(int count) {
        for (int i = 0; i < count; ++i) director.mainLoop(engine::Director::kFrameInterval);
    }

    /// Waits until another tap at the same place counts. A quicker tap would be ignored as a part of a double tap.
    void waitForNextTap() { frames(25); }

    void press(engine::Point at) { touches.touchBegan(0, at); }
    void move(engine::Point to) { touches.touchMoved(0, to); }
    void release(engine::Point at) { touches.touchEnded(0, at); }
    void tap(engine::Point at) {
        press(at);
        release(at);
    }
    /// Moves a finger from one point to the other within ten frames. The finger stays on the screen.
    void drag(engine::Point from, engine::Point to) {
        press(from);
        for (int i = 1; i <= 10; ++i) {
            move(from + (to - from) * (static_cast<float>(i) / 10));
            frames(1);
        }
    }

    engine::Director& director = engine::Director::shared();
    engine::TouchDispatcher& touches = director.touchDispatcher();
};
