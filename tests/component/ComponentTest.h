/*
 * Gives tests a scene with the sample world's files, and resets that shared state after each test.
 */
#pragma once

#include "engine/drawing/SpriteFrameCache.h"
#include "engine/files/Files.h"
#include "tests/support/StageTest.h"

/// A test with the sample world's art.
class ComponentTest : public StageTest {
protected:
    ComponentTest() {
        // The search path comes first, because the sheet is found through it.
        engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
        engine::SpriteFrameCache::shared().addSpriteFramesWithFile("iphone/ui/ui-common.plist");
    }
    void TearDown() override {
        StageTest::TearDown();
        engine::SpriteFrameCache::shared().removeSpriteFrames();
        engine::Files::shared().setSearchPaths({});
    }

    template <class T>
    T* place(T* node, engine::Point at = {320, 480}) {
        node->setPosition(at);
        scene().addChild(node);
        return node;
    }
    // Rounds to whole frames at 60 a second: 0.33 gives 20, not 19.
    void seconds(float time) { frames(static_cast<int>(time * 60 + 0.5f)); }
};
