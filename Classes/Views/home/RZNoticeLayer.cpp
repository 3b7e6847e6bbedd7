#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingNoticeData::create() {
    return PendingScreen::opener("LoadingNoticeData");
}
