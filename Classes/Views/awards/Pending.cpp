/*
 * Defines openers by handing a name to `PendingScreen::opener` and returning its result, so
 * callers use them like the other openers that give a `LoadingData`. The parameters are unnamed
 * and go no further: a type, description or list of rewards that a caller passes has no effect on
 * what is opened.
 */
#include "Views/awards/Openers.h"
#include "Views/framework/PendingScreen.h"

LoadingData* LoadingLoginAwardData::create(LoginAwardTypeEnum) {
    return PendingScreen::opener("LoadingLoginAwardData");
}
LoadingData* LoadingContinueAwardData::create() {
    return PendingScreen::opener("LoadingContinueAwardData");
}
LoadingData* LoadingOpenBoxData::create(RZ::Records<RZWareUserData>) {
    return PendingScreen::opener("LoadingOpenBoxData");
}
// Both overloads hand over the same name, so the result doesn't tell a bought offer from the
// rewards of a box.
LoadingData* LoadingOpenBoxData::create(engine::Ref<RZPayInfoUserData>) {
    return PendingScreen::opener("LoadingOpenBoxData");
}
LoadingData* LoadingRewardItemsShowData::create(const std::string&, RZ::Records<RZWareUserData>) {
    return PendingScreen::opener("LoadingRewardItemsShowData");
}
LoadingData* LoadingStreamerData::create(StreamerShowTypeEnum) {
    return PendingScreen::opener("LoadingStreamerData");
}
LoadingData* LoadingClimbingData::create() {
    return PendingScreen::opener("LoadingClimbingData");
}
LoadingData* LoadingAwardData::create() {
    return PendingScreen::opener("LoadingAwardData");
}
LoadingData* LoadingActivityShowData::create() {
    return PendingScreen::opener("LoadingActivityShowData");
}
LoadingData* LoadingGollumData::create() {
    return PendingScreen::opener("LoadingGollumData");
}
LoadingData* LoadingEatChickenData::create() {
    return PendingScreen::opener("LoadingEatChickenData");
}
