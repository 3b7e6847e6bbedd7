/*
 * Runs the intro frame by frame with simulated time and checks when it gives way to the next
 * scene: after about 62 seconds or at the first touch, but not while a prompt is open.
 * secondsOfSceneChanges plays one whole run and collects each change, so a second opening would
 * show up as a second number.
 */
#include "Views/start/IntroLayer.h"
#include "Views/start/PromptLayer.h"
#include "engine/files/Files.h"
#include "tests/support/StageTest.h"

#include <cmath>

namespace {

/// Plays the intro for 70 seconds, with two touches at `touchedAt`. Returns the seconds at which the intro opened
/// another scene.
std::vector<int> secondsOfSceneChanges(engine::Director& director, float touchedAt) {
    const auto frameOf = [](float seconds) { return static_cast<int>(std::lround(seconds * 60)); };
    director.replaceScene(IntroLayer::scene());
    director.mainLoop(0);
    std::vector<int> changes;
    // The reference keeps the last scene alive, so a new scene can't get its address and pass for
    // it.
    engine::Ref<engine::Scene> shown = director.getRunningScene();
    for (int frame = 0; frame < frameOf(70); ++frame) {
        // Both touches come in the same frame, so the main loop doesn't run between them.
        for (int touch = 0; touch < 2 && frame == frameOf(touchedAt); ++touch) {
            director.touchDispatcher().touchBegan(touch, {320, 480});
            director.touchDispatcher().touchEnded(touch, {320, 480});
        }
        director.mainLoop(engine::Director::kFrameInterval);
        if (shown == director.getRunningScene()) continue;
        shown = director.getRunningScene();
        // Whole seconds: a change in frame 3690, which is 61.5 * 60, gives 61.
        changes.push_back(frame / 60);
    }
    director.purge();
    return changes;
}

class IntroLayerTest : public StageTest {
protected:
    IntroLayerTest() { engine::Files::shared().setSearchPaths({SAMPLE_WORLD}); }
    ~IntroLayerTest() override { engine::Files::shared().setSearchPaths({}); }
};

TEST_F(IntroLayerTest, TheNextPageOpensOnceAfterTheIntroOrAtTheFirstTouch) {
    constexpr float kNever = 1000;
    EXPECT_EQ(secondsOfSceneChanges(director, kNever), std::vector{62});
    EXPECT_EQ(secondsOfSceneChanges(director, 0), std::vector{0});
    EXPECT_EQ(secondsOfSceneChanges(director, 61.5f), std::vector{61});
}

TEST_F(IntroLayerTest, TheIntroWaitsWhileADialogIsOpen) {
    engine::Scene* intro = IntroLayer::scene();
    auto* notice = PromptLayer::create();
    intro->addChild(notice, 1000);
    director.replaceScene(intro);
    frames(70 * 60);
    EXPECT_EQ(director.getRunningScene(), intro);
    notice->removeFromParent();
    frames(5 * 60);
    EXPECT_NE(director.getRunningScene(), intro);
}

}  // namespace
