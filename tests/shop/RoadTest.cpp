/*
 * Plays the long script road.txt from the storage page on and checks that it ends at the bag.
 */
#include "engine/files/Files.h"
#include "tests/shop/ShopStage.h"

namespace {

/// Its pictures fall into a folder of their own.
class ShopRoad : public ShopStage {
protected:
    ShopRoad() : ShopStage({640, 960}, true) {
        const auto pictures = std::filesystem::path(TEST_PICTURES) / "shop_road";
        std::filesystem::create_directories(pictures);
        std::filesystem::current_path(pictures);
    }
    ~ShopRoad() override { std::filesystem::current_path(start); }

    // Set before the constructor's body changes the folder, so it holds the old one. The script is
    // read from there, and the destructor returns to it.
    const std::filesystem::path start = std::filesystem::current_path();
};

TEST_F(ShopRoad, LeadsThroughAllThatCanBeBoughtAndUsed) {
    const std::string script = engine::Files::shared().read(start / "tests/shop/road.txt").value();
    openPage(LoadingStorageData::create());
    play(script);
    EXPECT_TRUE(shows("背包"));
}

}  // namespace
