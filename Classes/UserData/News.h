#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "UserData/RZFormationUserData.h"
#include "UserData/RZMissionUserData.h"
#include "UserData/RZPayInfoUserData.h"

#include <functional>
#include <memory>
#include <string>
#include <variant>

namespace RZ {

struct FightScriptResponse;

// What has happened and the player is to see at once, whatever he is doing. The state only tells it; how it looks is
// the screens' part.

/// A mission has a story for its new status. It comes with all of the mission's news until `toldStatus` says that it
/// has been told.
struct StoryToTell {
    engine::Ref<RZMissionUserData> mission;
    int script = 0;
};
/// A mission has brought a formation.
struct FormationGained {
    engine::Ref<RZMissionUserData> mission;
    engine::Ref<RZFormationUserData> formation;
};
/// A mission has brought cards and items, which are in the player's hands already.
struct AwardsGained {
    engine::Ref<RZMissionUserData> mission;
    Records<RZBaseUserData> awards;
};
/// A mission is over. It stays listed until `missions().clearFinishedMissions()`.
struct MissionEnded {
    engine::Ref<RZMissionUserData> mission;
};
struct ReplayToWatch {
    std::shared_ptr<const FightScriptResponse> script;  // null when it arrived broken
};
/// A recharge has been credited, or not: it may have been paid a while ago.
struct PaymentEnded {
    engine::Ref<RZPayInfoUserData> offer;  // null when it has failed
    ErrorOperationUnit reason;             // only then
};
/// A bulletin that can't wait for its turn.
struct UrgentBulletin {
    std::string text;
};

/// Why the server hasn't done what was asked, when the answer to that has no room for it.
struct Refusal {
    ErrorOperationUnit reason;
};

using News = std::variant<StoryToTell, FormationGained, AwardsGained, MissionEnded, ReplayToWatch, PaymentEnded,
                          UrgentBulletin, Refusal>;

/// There is one listener. Without one, the news are lost.
void setNewsListener(std::function<void(const News&)> listener);
void tellNews(const News& news);

}  // namespace RZ
