#include "Views/framework/PendingScreen.h"
#include "Views/map/Openers.h"

LoadingData* LoadingGutData::create(engine::Ref<RZGutUserData>) {
    return PendingScreen::opener("LoadingGutData");
}
LoadingData* RZ::RZLoadingGameBattleMapData::create(const RZZoneMapInfoData*) {
    return PendingScreen::opener("RZLoadingGameBattleMapData");
}
