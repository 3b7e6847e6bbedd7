/*
 * Loads small timeline files and steps the stage through them to check where a picture stands
 * between two keyframes, what happens at the end, and that a file without a picture gives null.
 */
#include "engine/drawing/Sprite.h"
#include "engine/drawing/TimelineScene.h"
#include "tests/support/StageTest.h"
#include "tests/support/TemporaryFiles.h"

namespace {

class TimelineSceneTest : public StageTest {
protected:
    TemporaryFiles files;
};

TEST_F(TimelineSceneTest, APictureMovesSmoothlyFromOneKeyframeToTheNext) {
    const std::string layer = "# a remark\n\npicture x.png light\n 1 at 10 0 turn 90 scale 2\n 2 at 20 40 turn 450\n";
    files.write("once", layer);
    files.write("again", "repeat\n" + layer);
    files.write("empty", "1 at 10 0\n");
    EXPECT_EQ(engine::TimelineScene::create("empty"), nullptr);
    auto* again = engine::TimelineScene::create("again");
    scene().addChild(engine::TimelineScene::create("once"));
    scene().addChild(again);
    // Before its first keyframe at second 1, the picture already stands in that keyframe's place.
    const engine::Node& picture = *again->getChildren().front();
    EXPECT_EQ(picture.getPosition(), (engine::Point{10, 0}));
    for (int round = 0; round < 2; ++round) {
        // At 60 frames a second this is second 1.5, halfway between the keyframes: y is 20 and the
        // angle is 90 + 360 / 2 = 270. The full turn must be carried out, although 90 and 450 look
        // alike.
        frames(90);
        EXPECT_NEAR(picture.getPositionY(), 20, 1) << round;
        EXPECT_NEAR(picture.getRotation(), 270, 10) << round;
        EXPECT_EQ(picture.getScale(), 2) << round;
        frames(30);
    }
    // The scene without "repeat" has removed itself at its end.
    EXPECT_EQ(scene().getChildrenCount(), 1);
}

}  // namespace
