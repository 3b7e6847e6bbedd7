/*
 * Plays the road script from the choice of a server onward as a new player, and requires that no
 * command fails and that the practice server has no complaints.
 */
#include "engine/files/Files.h"
#include "tests/start/PracticeTest.h"

namespace {

class HomeRoadTest : public PracticeTest {
protected:
    HomeRoadTest() {
        std::filesystem::create_directories(TEST_PICTURES "/home");
        std::filesystem::current_path(TEST_PICTURES "/home");
    }
    ~HomeRoadTest() override { std::filesystem::current_path(start); }

    // Set before the constructor's body changes the directory, so it leads to road.txt and back.
    const std::filesystem::path start = std::filesystem::current_path();
};

TEST_F(HomeRoadTest, LeadsANewPlayerHomeAndToEachScreen) {
    const std::string script = engine::Files::shared().read(start / "tests/home/road.txt").value();
    // In a hurry there is no time for the update and the intro.
    openStartScreen();
    EXPECT_NO_THROW(host::play(stage, script.substr(script.find("until \"请选择服务器\""))));
    EXPECT_TRUE(server().complaints().empty());
}

}  // namespace
