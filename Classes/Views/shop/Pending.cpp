/*
 * Gives each opener named here a placeholder screen: create passes the name of its own struct to
 * PendingScreen::opener and returns the resulting LoadingData. Arguments such as the item, the
 * offer or the stage's number are unnamed and ignored.
 */
#include "Views/framework/PendingScreen.h"
#include "Views/shop/Openers.h"

// The openers whose screens aren't built yet.

LoadingData* LoadingVipShowData::create() {
    return PendingScreen::opener("LoadingVipShowData");
}
LoadingData* LoadingPayInfoData::create() {
    return PendingScreen::opener("LoadingPayInfoData");
}
LoadingData* LoadingUseItemData::create(engine::Ref<RZItemUserData>, std::function<void()>) {
    return PendingScreen::opener("LoadingUseItemData");
}
LoadingData* LoadingBuyItemData::create(engine::Ref<RZShopUserData>, std::function<void()>) {
    return PendingScreen::opener("LoadingBuyItemData");
}
LoadingData* LoadingLackPhysicalPowerData::create(int) {
    return PendingScreen::opener("LoadingLackPhysicalPowerData");
}
LoadingData* LoadingTwoItemData::create() {
    return PendingScreen::opener("LoadingTwoItemData");
}
