#include "Views/map/WorldSwitch.h"

#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "UserData/Activities.h"
#include "Views/framework/Questions.h"

void switchWorlds(engine::Object* page, std::function<void()> onArrived) {
    // The request only says "to the other worlds". If it were sent twice, the player would be back where he was. So if
    // an earlier one got no answer, the game first asks where he is.
    const bool isUnsure = RZ::activities().placeRequests.isAnyOpen();
    const RZ::RZClientRequest request =
        isUnsure ? RZ::RZClientRequest(RZ::LoadGameZoneDataRequest{}) : RZ::SwitchGameZoneDataRequest{};
    // If zones come after this, the server has sent them without a request.
    const auto endRequests = [] {
        RZ::SentRequests& requests = RZ::activities().placeRequests;
        requests.settle(requests.count());
    };
    const bool wasAtEvent = RZ::activities().isActivityMap;
    const auto arrive = [=, onArrived = std::move(onArrived)](const RZ::LoadGameZoneDataResponse&) {
        endRequests();
        if (isUnsure && RZ::activities().isActivityMap == wasAtEvent) return switchWorlds(page, onArrived);
        onArrived();
    };
    const auto stay = [endRequests](const RZ::NoticeResponse&) { endRequests(); };
    askServer(request, {.key = kWorldSwitch, .answers = {arrive, stay}, .patience = kShortPatience}, page);
}
