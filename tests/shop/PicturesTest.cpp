/*
 * Opens the screens and popups of the shop area one after another and saves a picture of each,
 * once for each window that testWindows() gives. A single test walks through them with one player,
 * so a later picture can show what an earlier step has left behind. Full screens go through open
 * and popups through openAlone. The few checks wait for texts that come late, so that the picture
 * after them isn't taken too early.
 */
#include "Data/Ids.h"
#include "UserData/Bag.h"
#include "UserData/Recharge.h"
#include "Views/shop/Openers.h"
#include "tests/support/PlayerTest.h"
#include "tests/support/Windows.h"

namespace {

/// Saves pictures of all screens for people to look at, on a phone, a tablet and a long phone.
class ShopPictures : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    ShopPictures() : PlayerTest(GetParam()) {}

    void shoot(const std::string& name) { PlayerTest::shoot("shop-" + name); }
    static engine::Ref<RZItemUserData> createGain(int id) {
        const auto item = RZItemUserData::create();
        item->initWithIDC(id);
        item->firstCount = 300;
        item->changedCount = 1200;
        return item;
    }
};

TEST_P(ShopPictures, EachShopScreenOpensForItsScreenshot) {
    open(LoadingItemData::create());
    shoot("bag");
    open(LoadingStorageData::create());
    shoot("storage");
    play("tap \"btn_blue_bg.png\"\nwait 1");
    shoot("warehouse");
    open(LoadingShopData::create());
    shoot("shop");
    play("tap \"黑市\"");
    // The goods come a while after the tab has opened. Without this, the picture could show an
    // empty market.
    EXPECT_TRUE(comes("剩余"));
    play("wait 1");
    shoot("mystery");
    open(LoadingVipShowData::create());
    shoot("vip");

    for (const int id : {30013101, 30013201, 30013301, 30013401, 30013402, 30015001, 30015003}) {
        openAlone(LoadingUseItemData::create(RZ::bag().getItemUserDataById(id)));
        shoot("use_" + std::to_string(id));
    }
    const auto coins = createGain(Item::Coins), beer = createGain(Item::Beer);
    const std::pair<const char*, engine::Ref<LoadingData>> news[] = {
        {"what", LoadingItemInfoData::create(beer)},
        {"gained", LoadingItemInfoData::create(beer, kItemInfoItem)},
        {"gold", LoadingItemInfoData::create(coins, kItemInfoItem)},
        {"boxes", LoadingItemInfoData::create({createGain(30016201), createGain(30016202)}, "白桦坡")}};
    for (const auto& [name, popup] : news) {
        openAlone(popup);
        shoot(name);
    }
    const auto offer = RZShopUserData::create();
    offer->initWithIDC(30020003);
    openAlone(LoadingBuyItemData::create(offer));
    shoot("buy");
    openAlone(LoadingLackPhysicalPowerData::create(22010103));
    shoot("lack");
    openAlone(LoadingTwoItemData::create());
    shoot("tickets");
    openAlone(LoadingPayInfoData::create());
    EXPECT_TRUE(comes("充值"));
    play("wait 1");
    shoot("recharge");
    // The flag is changed in the game's own data while the popup is open. So the last two pictures
    // show the same popup, before and after the change.
    RZ::recharge().isFirst = true;
    play("wait 1");
    shoot("first-recharge");
}

INSTANTIATE_TEST_SUITE_P(Windows, ShopPictures, testWindows());

}  // namespace
