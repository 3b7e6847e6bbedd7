/*
 * Writes puppet descriptions to files, loads them and steps the stage frame by frame to see how a
 * part moves while one motion gives way to another. A mix set for a pair of motions blends them
 * over that time, while a pair without one switches at once.
 */
#include "engine/drawing/Puppet.h"
#include "tests/support/StageTest.h"
#include "tests/support/TemporaryFiles.h"

namespace {

class PuppetTest : public StageTest {
protected:
    TemporaryFiles files;
};

TEST_F(PuppetTest, APuppetChangesSmoothlyFromOneMotionToTheNext) {
    files.write("troll", R"({"parts": [{"name": "body", "picture": "none.png", "at": [10, 0]},
                                       {"name": "ear", "on": "body", "picture": "none.png", "at": [0, 5]}],
                             "motions": {"Rest": {"body": [{"time": 0}]},
                                         "Hop": {"body": [{"time": 0, "move": [0, 20], "turn": 90}, {"time": 1, "move": [0, 20]}]}}})");
    files.write("damaged", R"({"parts": [{"name": ["body"]}]})");
    // The name is a list instead of a string, so the file can be read but not used, which gives
    // null just like a missing file.
    EXPECT_EQ(engine::Puppet::create("damaged"), nullptr);
    EXPECT_EQ(engine::Puppet::create("missing"), nullptr);

    // The scale of 2 doubles all places: the body's 10 becomes 20, the ear's 5 becomes 10 and the
    // hop's 20 becomes 40.
    auto* troll = engine::Puppet::create("troll", 2);
    scene().addChild(troll);
    const engine::Node& body = *troll->getChildren().front();
    EXPECT_EQ(body.getChildren().back()->getPosition(), (engine::Point{0, 10}))
        << "the ear isn't in its place on the body";
    troll->setMix("Rest", "Hop", 0.5f);
    troll->play("Rest", true);
    troll->play("Hop");
    troll->playNext("Rest", true);
    EXPECT_EQ(body.getPosition(), (engine::Point{20, 0}));
    // At 60 frames a second this is 0.25 of the 0.5 seconds of the mix, so the body is at half of
    // 40. It rises by about 1.3 a frame, hence the tolerance of 2.
    frames(15);
    EXPECT_NEAR(body.getPositionY(), 20, 2) << "the body isn't halfway between the two motions";
    frames(30);
    EXPECT_NEAR(body.getPositionY(), 40, 0.1f);
    // After 65 frames, the hop of one second is over and the queued motion has begun.
    frames(20);
    EXPECT_EQ(troll->getMotion(), "Rest");
    EXPECT_EQ(body.getPosition(), (engine::Point{20, 0})) << "two motions were mixed, though no mix is set for them";
}

}  // namespace
