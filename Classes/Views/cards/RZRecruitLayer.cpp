#include "Views/cards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingRecruitData::create() {
    return PendingScreen::opener("LoadingRecruitData");
}
