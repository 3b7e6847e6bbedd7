#include "Views/cards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingRecruitCardData::create(engine::Ref<RZDrawoffUserData>) {
    return PendingScreen::opener("LoadingRecruitCardData");
}

LoadingData* LoadingRecruitCardData::create(RZ::Records<RZCardUserData>) {
    return PendingScreen::opener("LoadingRecruitCardData");
}
