#include "Views/cards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingFriendData::create() {
    return PendingScreen::opener("LoadingFriendData");
}

LoadingData* LoadingFriendData::create(engine::Ref<RZQueueUserData>, Chosen) {
    return PendingScreen::opener("LoadingFriendData");
}

LoadingData* LoadingFriendData::create(engine::Ref<RZCardUserData>, Chosen) {
    return PendingScreen::opener("LoadingFriendData");
}
