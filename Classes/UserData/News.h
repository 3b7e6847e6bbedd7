#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "UserData/RZFormationUserData.h"
#include "UserData/RZMissionUserData.h"
#include "UserData/RZPVPRivalUserData.h"
#include "UserData/RZPayInfoUserData.h"

#include <functional>
#include <memory>
#include <string>
#include <variant>

namespace RZ {

struct FightScriptResponse;
struct ReadyToFightResponse;

// Events that the player should see at once, whatever he is doing. The state only reports them; Views/news/ decides
// what opens.

/// A mission has a story for its new status. This news is repeated with each server message about the mission, until
/// the story has been shown and `toldStatus` is the new status.
struct StoryToTell {
    engine::Ref<RZMissionUserData> mission;
    int script = 0;
};
struct FormationGained {
    engine::Ref<RZFormationUserData> formation;
};
/// A mission has given cards and items, which the player already owns.
struct AwardsGained {
    engine::Ref<RZMissionUserData> mission;
    Records<RZBaseUserData> awards;
};
/// A mission has ended. It stays in the list until `missions().clearFinishedMissions()`.
struct MissionEnded {};
/// The player can choose one of these rivals for a fight. He may have asked for them, or they have stopped him.
struct RivalsOffered {
    engine::Ref<RZPVPRivalUserData> rivals;
};
/// The player can't fight the rival that he has chosen.
struct RivalRefused {
    ErrorOperationUnit reason;
};
struct BattleAnnounced {
    const ReadyToFightResponse& battle;
};
struct ReplayToWatch {
    std::shared_ptr<const FightScriptResponse> script;  // null if it arrived damaged
};
/// A recharge has been credited or has failed; the player may have paid some time ago.
struct PaymentEnded {
    engine::Ref<RZPayInfoUserData> offer;  // null if the recharge failed
    ErrorOperationUnit reason;             // set if the recharge failed
};
/// A bulletin that must be shown at once.
struct UrgentBulletin {
    std::string text;
};

/// Why the server refused a request whose answer has no field for the reason.
struct Refusal {
    ErrorOperationUnit reason;
};

using News = std::variant<StoryToTell, FormationGained, AwardsGained, MissionEnded, RivalsOffered, RivalRefused,
                          BattleAnnounced, ReplayToWatch, PaymentEnded, UrgentBulletin, Refusal>;

/// There is only one listener. Without a listener, news are lost.
void setNewsListener(std::function<void(const News&)> listener);
void tellNews(const News& news);

}  // namespace RZ
