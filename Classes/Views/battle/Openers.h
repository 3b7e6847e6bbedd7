#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>
#include <memory>

namespace RZ {
struct FightScriptResponse;
struct ReadyToFightResponse;
}  // namespace RZ

// Fights: the openers of this folder's screens.

/// A battle: a page that closes by itself. Open with `pushScene`.
struct LoadingFightData {
    /// A battle that the server has announced. The page asks for the script, and tells the server when the battle is
    /// over.
    static LoadingData* create(const RZ::ReadyToFightResponse& announcement);
    /// A replay.
    static LoadingData* create(const std::shared_ptr<const RZ::FightScriptResponse>& script);
};

/// `Question::key` of the request to swap a fighter with his reserve: only one can be open at a time.
constexpr auto kFighterSwap = "fighters";

/// A popup that shows a fighter and his reserve. `onChosen` is called with the fighter whom the player sends into the
/// formation.
struct LoadingFightPlaceData {
    using OnChosen = std::function<void(const RZFightUnitData& fighter)>;
    /// `partner`: the reserve, or null.
    static LoadingData* create(engine::Ref<RZFightUnitData> fighter, engine::Ref<RZFightUnitData> partner,
                               OnChosen onChosen);
};

/// A popup after a battle. It shows the enemies whom the player can capture, or those who get away.
struct LoadingAttractData {
    /// Called with the rope or net that the player throws.
    using OnCapture = std::function<void(const RZItemUserData& tool)>;
    /// Without `onCapture`, the popup only shows enemies who leave. When a tool is thrown, the popup closes without
    /// calling its `closeFunc`.
    static LoadingData* create(RZ::Records<RZFightUnitData> fighters, OnCapture onCapture = {});
};
