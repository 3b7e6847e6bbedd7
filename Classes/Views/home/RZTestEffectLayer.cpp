#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingTestEffectData::create() {
    return PendingScreen::opener("LoadingTestEffectData");
}
