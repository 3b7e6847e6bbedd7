#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingMenuData::create() {
    return PendingScreen::opener("LoadingMenuData");
}
