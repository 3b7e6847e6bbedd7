#pragma once

#include "Fight/script/RZFightReadyUserData.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>
#include <memory>

namespace RZ {
struct FightScriptResponse;
}  // namespace RZ

// Fights: the openers of this folder's screens.

/// A battle: a page, to be pushed. It closes by itself.
struct LoadingFightData {
    /// One that the server has announced. It tells how the battle goes, and hears when it is over.
    static LoadingData* create(const RZ::ReadyToFightResponse& announcement);
    static LoadingData* create(engine::Ref<RZFightReadyUserData> battle);
    /// One of the past.
    static LoadingData* create(const std::shared_ptr<const RZ::FightScriptResponse>& script);
};

/// The question for another fighter in the formation: one at a time.
constexpr auto kFighterSwap = "fighters";

/// Who of two stands in the formation: a popup. `onChosen` hears whom the player wants there instead.
struct LoadingFightPlaceData {
    using Choice = std::function<void(const RZFightUnitData& fighter)>;
    /// `partner` is null when nobody waits in reserve.
    static LoadingData* create(engine::Ref<RZFightUnitData> fighter, engine::Ref<RZFightUnitData> partner,
                               Choice onChosen);
};

/// The enemies who would come along after a battle, if the player catches them, or those who don't: a popup.
struct LoadingAttractData {
    /// What is thrown after them.
    using Capture = std::function<void(const RZItemUserData& tool)>;
    /// Without `capture` they only leave. With it, the popup closes without its closeFunc once a tool was thrown.
    static LoadingData* create(RZ::Records<RZFightUnitData> fighters, Capture capture = {});
};
