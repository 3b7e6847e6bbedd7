#include "Views/cards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingRetinueLayerData::create(engine::Ref<RZCardUserData>) {
    return PendingScreen::opener("LoadingRetinueLayerData");
}
