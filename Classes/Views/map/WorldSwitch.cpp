#include "Views/map/WorldSwitch.h"

#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "UserData/RZRoleUserData.h"
#include "Views/framework/Questions.h"

void switchWorlds(engine::Object* page, std::function<void()> arrived) {
    RZ::player().setIsAtWar(false);
    // The request says only "to the others": asked for again, it would lead back.
    askServer(RZ::SwitchGameZoneDataRequest{},
              {.key = kWorldSwitch,
               .answers = {[arrived = std::move(arrived)](const RZ::LoadGameZoneDataResponse&) { arrived(); },
                           kRefusedByNotice},
               // Whoever is refused is still on his stage, and must know it when the worlds come.
               .lookAgain = {RZ::LoadGameRoleDataRequest{}, RZ::LoadGameZoneDataRequest{}},
               .lapses = true},
              page);
}
