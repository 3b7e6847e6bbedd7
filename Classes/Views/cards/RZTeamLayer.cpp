#include "Views/cards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingTeamData::create() {
    return PendingScreen::opener("LoadingTeamData");
}

LoadingData* LoadingTeamData::create(engine::Ref<RZQueueUserData>) {
    return PendingScreen::opener("LoadingTeamData");
}
