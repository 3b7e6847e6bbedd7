#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingMainData::create() {
    return PendingScreen::opener("LoadingMainData");
}
