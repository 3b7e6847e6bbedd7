/*
 * Plays the scripted way into the game against the practice server, and expects neither an
 * exception nor a complaint.
 */
#include "engine/files/Files.h"
#include "host/driver/Script.h"
#include "tests/start/PracticeTest.h"

namespace {

/// Its pictures fall into the test's folder.
class RoadTest : public PracticeTest {
protected:
    RoadTest() : PracticeTest(true) { std::filesystem::current_path(files.path("")); }
    ~RoadTest() override { std::filesystem::current_path(start); }

    // Initialised before the constructor's body changes the folder, so it still leads to the
    // script and back.
    const std::filesystem::path start = std::filesystem::current_path();
};

TEST_F(RoadTest, LeadsFromTheFirstFrameIntoTheGame) {
    const std::string script = engine::Files::shared().read(start / "tests/start/road.txt").value();
    stage.startGame();
    EXPECT_NO_THROW(host::play(stage, script));
    EXPECT_TRUE(server().complaints().empty());
}

}  // namespace
