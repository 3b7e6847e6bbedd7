#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingDiscussData::create() {
    return PendingScreen::opener("LoadingDiscussData");
}
