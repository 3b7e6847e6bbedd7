#include "Views/cards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingImageData::create() {
    return PendingScreen::opener("LoadingImageData");
}
