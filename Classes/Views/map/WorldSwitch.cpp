#include "Views/map/WorldSwitch.h"

#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "UserData/Activities.h"
#include "UserData/RZRoleUserData.h"
#include "Views/framework/Questions.h"

void switchWorlds(engine::Object* page, std::function<void()> onArrived) {
    RZ::player().setIsAtWar(false);
    const auto endRequests = [](const RZ::NoticeResponse&) {
        RZ::SentRequests& requests = RZ::activities().placeRequests;
        requests.settle(requests.count());
    };
    // The request only says "to the other worlds". If it were sent twice, the player would be back where he was: the
    // key prevents that.
    askServer(RZ::SwitchGameZoneDataRequest{},
              {.key = kWorldSwitch,
               .answers = {[onArrived = std::move(onArrived)](const RZ::LoadGameZoneDataResponse&) { onArrived(); },
                           // After a refusal, the server sends no zones for this request. So if zones come later, the
                           // server has sent them without a request.
                           endRequests},
               // After a refusal, the player is still on his stage.
               .lookAgain = {RZ::LoadGameRoleDataRequest{}},
               // The zones come after the role, because pages check the role when the zones arrive.
               .lookAfterSilence = {RZ::LoadGameZoneDataRequest{}},
               .lapses = true},
              page);
}
