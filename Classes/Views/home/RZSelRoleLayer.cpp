/*
 * Builds the opener for LoadingSelRoleData from nothing but its name, through PendingScreen.
 */
#include "Views/framework/PendingScreen.h"
#include "Views/home/Openers.h"

LoadingData* LoadingSelRoleData::create() {
    return PendingScreen::opener("LoadingSelRoleData");
}
