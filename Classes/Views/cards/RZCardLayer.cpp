#include "Views/cards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingCardData::create(engine::Ref<RZCardUserData>, CardViewTypeEnum, engine::Ref<RZQueueUserData>) {
    return PendingScreen::opener("LoadingCardData");
}

LoadingData* LoadingCardData::create(engine::Ref<RZCardUserData>, PlaceActions, engine::Ref<RZQueueUserData>) {
    return PendingScreen::opener("LoadingCardData");
}

LoadingData* LoadingCardData::create(RZ::Records<RZCardUserData>) {
    return PendingScreen::opener("LoadingCardData");
}

LoadingData* LoadingCardData::create(const RZCardPropInfoData*) {
    return PendingScreen::opener("LoadingCardData");
}
