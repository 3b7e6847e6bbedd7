#include "Views/cards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingPortalData::create(RZ::Records<RZCardUserData>) {
    return PendingScreen::opener("LoadingPortalData");
}
