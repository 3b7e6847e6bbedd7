/*
 * Gives the openers below a placeholder that receives nothing but the opener's name. Their
 * arguments are ignored, so the callbacks of the pickers for teams and worlds are not called from
 * here.
 */
#include "Views/framework/PendingScreen.h"
#include "Views/map/Openers.h"

// Screens that are still to come. Who builds one takes its lines out of here.

LoadingData* LoadingAreaData::create() {
    return PendingScreen::opener("LoadingAreaData");
}
LoadingData* LoadingAreaSelData::create(engine::Ref<RZZoneUserData>) {
    return PendingScreen::opener("LoadingAreaSelData");
}
LoadingData* LoadingSweepData::create(int) {
    return PendingScreen::opener("LoadingSweepData");
}
LoadingData* LoadingSweepingResultData::create(const RZ::StartRaidsResponse&) {
    return PendingScreen::opener("LoadingSweepingResultData");
}
// This overload and the next one lead to the same placeholder, so a stage and the other errands
// look alike here.
LoadingData* LoadingPrepareData::create(engine::Ref<RZMapUserData>) {
    return PendingScreen::opener("LoadingPrepareData");
}
LoadingData* LoadingPrepareData::create(PrepareTypeEnum) {
    return PendingScreen::opener("LoadingPrepareData");
}
LoadingData* LoadingQueueSelData::create(engine::Ref<RZQueueUserData>, std::function<void(RZQueueUserData*)>) {
    return PendingScreen::opener("LoadingQueueSelData");
}
LoadingData* LoadingZoneData::create(std::function<void(RZZoneUserData*)>) {
    return PendingScreen::opener("LoadingZoneData");
}
