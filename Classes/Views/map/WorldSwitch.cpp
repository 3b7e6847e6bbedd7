#include "Views/map/WorldSwitch.h"

#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "UserData/Activities.h"
#include "UserData/RZRoleUserData.h"
#include "Views/framework/Questions.h"

void switchWorlds(engine::Object* page, std::function<void()> onArrived) {
    // The request only says "to the other worlds". If it were sent twice, the player would be back where he was. So if
    // an earlier one got no answer, the game only asks where he is.
    const bool isUnsure = RZ::activities().placeRequests.isAnyOpen();
    const RZ::RZClientRequest request =
        isUnsure ? RZ::RZClientRequest(RZ::LoadGameZoneDataRequest{}) : RZ::SwitchGameZoneDataRequest{};
    const bool wasAtWar = RZ::player().getIsAtWar();
    RZ::player().setIsAtWar(false);
    // If zones come after this, the server has sent them without a request.
    const auto endRequests = [] {
        RZ::SentRequests& requests = RZ::activities().placeRequests;
        requests.settle(requests.count());
    };
    const auto arrive = [endRequests, onArrived = std::move(onArrived)](const RZ::LoadGameZoneDataResponse&) {
        endRequests();
        onArrived();
    };
    const auto stay = [endRequests, wasAtWar](const RZ::NoticeResponse&) {
        endRequests();
        RZ::player().setIsAtWar(wasAtWar);
    };
    askServer(request, {.key = kWorldSwitch, .answers = {arrive, stay}, .patience = kShortPatience}, page);
}
