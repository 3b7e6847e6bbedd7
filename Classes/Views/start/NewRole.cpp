/*
 * Sends the request for a role and handles the two answers that can follow: a refusal of the role,
 * or the server's word that the player may enter. A refusal goes to the caller as text, while a
 * welcome starts loading the player's data. If no answer comes in time, the player is sent back to
 * log in again.
 */
#include "Views/start/NewRole.h"

#include "Data/Tips.h"
#include "Protocol/CreateRoleResponse.h"
#include "Protocol/LoginServerResponse.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"
#include "Views/start/EntryPatience.h"
#include "Views/start/Openers.h"
#include "Views/start/StartOver.h"

void createRole(const RZ::CreateRoleRequest& request, engine::Object* page,
                std::function<void(const std::string& reason)> onRefused) {
    const auto hearRefusal = [onRefused = std::move(onRefused)](const RZ::CreateRoleResponse& role) {
        // After a success, the server still has to let the player in: that answer comes next.
        const bool isRefused = role.loginResult == 0;
        if (isRefused) onRefused(RZTipHelper::getErrorMessageWithErrorUnit(role.failedReason));
        return isRefused;
    };
    const auto enter = [](const RZ::LoginServerResponse& login) {
        constexpr int kWelcome = 1;
        // Any other result opens nothing and returns false.
        const bool isWelcome = login.loginResult == kWelcome;
        if (isWelcome) LoadingLayer::replaceNone(LoadingNoneData::create());
        return isWelcome;
    };
    askServer(request,
              {.key = kNewRole,
               .answers = {hearRefusal, enter},
               .patience = entryPatience()->seconds(),
               .onNoAnswer =
                   [] {
                       // The patience is shared by all attempts to enter, so the next one waits
                       // longer.
                       entryPatience()->grow();
                       loseServer(kNoAnswerText);
                   }},
              page);
}
