/*
 * Stands in for the story screen with a placeholder under the opener's name.
 */
#include "Views/framework/PendingScreen.h"
#include "Views/map/Openers.h"

LoadingData* LoadingGutData::create(engine::Ref<RZGutUserData>) {
    return PendingScreen::opener("LoadingGutData");
}
