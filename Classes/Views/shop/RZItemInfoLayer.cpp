#include "Views/framework/PendingScreen.h"
#include "Views/shop/Openers.h"

LoadingData* LoadingItemInfoData::create(engine::Ref<RZItemUserData>, ItemInfoTypeEnum) {
    return PendingScreen::opener("LoadingItemInfoData");
}
LoadingData* LoadingItemInfoData::create(RZ::Records<RZItemUserData>) {
    return PendingScreen::opener("LoadingItemInfoData");
}
