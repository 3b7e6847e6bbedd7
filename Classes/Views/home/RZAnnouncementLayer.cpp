#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingAnnouncementData::create() {
    return PendingScreen::opener("LoadingAnnouncementData");
}
