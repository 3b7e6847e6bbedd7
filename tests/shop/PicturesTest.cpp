#include "tests/shop/ShopStage.h"

namespace {

/// Leaves pictures of all screens to be looked at, on a phone, a tablet and a long phone.
class ShopPictures : public ShopStage, public testing::WithParamInterface<std::pair<int, int>> {
protected:
    ShopPictures() : ShopStage({static_cast<float>(GetParam().first), static_cast<float>(GetParam().second)}) {}

    void shoot(const std::string& name) {
        play("shot " TEST_PICTURES "/shop_" + std::to_string(GetParam().first) + "_" + name + ".png");
    }
};

TEST_P(ShopPictures, ShowAllScreens) {
    openPage(LoadingItemData::create());
    shoot("bag");
    openPage(LoadingStorageData::create());
    shoot("storage");
    openPage(LoadingShopData::create());
    shoot("shop");
    play("tap \"黑市\"");
    EXPECT_TRUE(comes("剩余"));
    play("wait 1");
    shoot("mystery");
    openPage(LoadingVipShowData::create());
    shoot("vip");

    for (const int id : {30013101, 30013201, 30013301, 30013401, 30013402, 30015001, 30015003}) {
        open(LoadingUseItemData::create(RZ::bag().getItemUserDataById(id)));
        shoot("use_" + std::to_string(id));
    }
    const auto offer = RZShopUserData::create();
    offer->initWithIDC(30020003);
    open(LoadingBuyItemData::create(offer));
    shoot("buy");
    open(LoadingLackPhysicalPowerData::create(22010103));
    shoot("lack");
    open(LoadingTwoItemData::create());
    shoot("tickets");
    open(LoadingPayInfoData::create());
    EXPECT_TRUE(comes("充值"));
    play("wait 1");
    shoot("recharge");
}

INSTANTIATE_TEST_SUITE_P(Windows, ShopPictures,
                         testing::Values(std::pair(640, 960), std::pair(768, 1024), std::pair(1080, 1920)));

}  // namespace
