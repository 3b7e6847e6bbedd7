/*
 * Opens the bag, the storage, the shop and their second tabs in turn and saves a picture of each.
 * It checks only that the scripts run, so people have to judge the pictures.
 */
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/Openers.h"
#include "tests/start/PracticeTest.h"

namespace {

/// The experienced player on the first server, with the screens of this area to open.
class ShopPages : public PracticeTest {
protected:
    ShopPages() {
        openStartScreen();
        EXPECT_TRUE(enters());
    }
    // A failed script ends only this function, and the test goes on to the next picture.
    void play(const std::string& script) { ASSERT_NO_THROW(host::play(stage, script)); }
    void picture(const std::string& name) { play("wait 1\nshot " TEST_PICTURES "/shop_" + name + ".png"); }
};

TEST_F(ShopPages, Look) {
    LoadingLayer::pushScene(LoadingItemData::create());
    picture("bag");
    LoadingLayer::replaceScene(LoadingStorageData::create());
    play("wait 2");
    picture("storage");
    play("tap \"仓库\"");
    picture("warehouse");
    LoadingLayer::replaceScene(LoadingShopData::create());
    play("wait 2");
    picture("shop");
    play("tap \"黑市\"");
    play("wait 2");
    picture("mystery");
}

}  // namespace
