#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingMissionData::create() {
    return PendingScreen::opener("LoadingMissionData");
}
