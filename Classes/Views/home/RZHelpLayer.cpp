#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingHelpData::create() {
    return PendingScreen::opener("LoadingHelpData");
}
