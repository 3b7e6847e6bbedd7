#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingSettingData::create() {
    return PendingScreen::opener("LoadingSettingData");
}
