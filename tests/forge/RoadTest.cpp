/*
 * Plays a written script of taps through the game from a folder for pictures, and fails if the
 * script throws.
 */
#include "engine/files/Files.h"
#include "tests/forge/InTheForge.h"

namespace {

/// Its pictures fall where tests leave theirs.
class ForgeRoad : public InTheForge {
protected:
    ForgeRoad() {
        std::filesystem::create_directories(TEST_PICTURES "/forge");
        std::filesystem::current_path(TEST_PICTURES "/forge");
    }
    ~ForgeRoad() override { std::filesystem::current_path(start); }

    // Set before the constructor's body changes the folder, so it still names the place from which
    // the script is read.
    const std::filesystem::path start = std::filesystem::current_path();
};

TEST_F(ForgeRoad, LeadsFromTheHubAndBack) {
    const std::string script = engine::Files::shared().read(start / "tests/forge/road.txt").value();
    EXPECT_NO_THROW(play(script));
}

}  // namespace
