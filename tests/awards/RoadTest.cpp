/*
 * Plays the script road.txt from start to end and then expects a certain text on the screen.
 * Meanwhile, the working directory is the folder for the pictures.
 */
#include "engine/files/Files.h"
#include "tests/shop/ShopStage.h"

namespace {

/// Its pictures fall into a folder of their own.
class AwardRoad : public ShopStage {
protected:
    AwardRoad() : ShopStage({640, 960}, true) {
        const auto pictures = std::filesystem::path(TEST_PICTURES) / "awards_road";
        std::filesystem::create_directories(pictures);
        std::filesystem::current_path(pictures);
    }
    ~AwardRoad() override { std::filesystem::current_path(start); }

    // Initialized before the constructor's body changes the directory, so it keeps the old one.
    // The script's path and the destructor depend on that.
    const std::filesystem::path start = std::filesystem::current_path();
};

TEST_F(AwardRoad, LeadsThroughAllAwardsAndEvents) {
    play(engine::Files::shared().read(start / "tests/awards/road.txt").value());
    EXPECT_TRUE(shows("招募"));
}

}  // namespace
