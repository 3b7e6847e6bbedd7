#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingGiftCardData::create() {
    return PendingScreen::opener("LoadingGiftCardData");
}
