#include "Views/map/WorldSwitch.h"

#include "Component/FloatingText.h"
#include "Data/Tips.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "UserData/Activities.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"

void switchWorlds(engine::Object* page, std::function<void()> onArrived) {
    // If zones come after this, the server has sent them without a request.
    const auto endRequests = [] {
        RZ::SentRequests& requests = RZ::activities().placeRequests;
        requests.settle(requests.count());
    };
    const std::function<void()> goOn = engine::whileAlive(page, std::move(onArrived));
    const auto arrive = [=](const RZ::LoadGameZoneDataResponse&) {
        endRequests();
        goOn();
    };
    const auto stay = [endRequests](const RZ::NoticeResponse&) { endRequests(); };
    // The server may refuse without a message. The request only says "to the other worlds", and a second one would
    // bring the player back. So the game asks where he is before he can walk on or try again. The late answer to the
    // first request may come, too.
    const auto lookWhere = [goOn, stay, wasAtEvent = RZ::activities().isActivityMap] {
        const auto compare = [=](const RZ::LoadGameZoneDataResponse&) {
            if (RZ::activities().isActivityMap != wasAtEvent) return goOn();
            showFloatingText(kNoAnswerText, LoadingLayer::getTopScene(), engine::kWhite);
        };
        askServer(RZ::LoadGameZoneDataRequest{}, {.key = kWorldSwitch, .answers = {compare, stay}});
    };
    askServer(RZ::SwitchGameZoneDataRequest{},
              {.key = kWorldSwitch, .answers = {arrive, stay}, .patience = kShortPatience, .onNoAnswer = lookWhere});
}
