#include "UserData/Bag.h"
#include "Views/shop/Openers.h"
#include "tests/start/PlayerTest.h"
#include "tests/support/Windows.h"

namespace {

/// Leaves pictures of all screens to be looked at, on a phone, a tablet and a long phone.
class ShopPictures : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    ShopPictures() : PlayerTest(GetParam()) {}

    void shoot(const std::string& name) { PlayerTest::shoot("shop-" + name); }
};

TEST_P(ShopPictures, ShowAllScreens) {
    open(LoadingItemData::create());
    shoot("bag");
    open(LoadingStorageData::create());
    shoot("storage");
    open(LoadingShopData::create());
    shoot("shop");
    play("tap \"黑市\"");
    EXPECT_TRUE(comes("剩余"));
    play("wait 1");
    shoot("mystery");
    open(LoadingVipShowData::create());
    shoot("vip");

    for (const int id : {30013101, 30013201, 30013301, 30013401, 30013402, 30015001, 30015003}) {
        openAlone(LoadingUseItemData::create(RZ::bag().getItemUserDataById(id)));
        shoot("use_" + std::to_string(id));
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
}

INSTANTIATE_TEST_SUITE_P(Windows, ShopPictures, testWindows());

}  // namespace
