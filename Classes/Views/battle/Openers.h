#pragma once

#include "Fight/script/RZFightReadyUserData.h"
#include "Protocol/FightScriptResponse.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>
#include <memory>

// Fights: the openers of this folder's screens.

/// Opens a battle, as a page over the one that shows. Its closeFunc tells when it is over.
struct LoadingFightData {
    /// A battle that was announced: the server is asked how it goes. The opener tells the server when it is over.
    static LoadingData* create(engine::Ref<RZFightReadyUserData> battle);
    /// A battle of the past.
    static LoadingData* create(const std::shared_ptr<const RZ::FightScriptResponse>& script);
};

/// Who of two stands in the formation: the popup shows both, and tells whom the player wants there instead.
struct LoadingFightPlaceData {
    using Choice = std::function<void(const RZFightUnitData& fighter)>;
    /// Nobody may wait in reserve; `partner` is null then.
    static LoadingData* create(engine::Ref<RZFightUnitData> fighter, engine::Ref<RZFightUnitData> partner,
                               Choice onChosen);
};

/// The end of a battle: the enemies who would come along, if the player catches them, or those who don't.
struct LoadingAttractData {
    /// What is thrown after them.
    using Capture = std::function<void(const RZItemUserData& tool)>;
    /// Without `capture` they only leave. With it, the popup closes without its closeFunc once a tool was thrown.
    static LoadingData* create(RZ::Records<RZFightUnitData> fighters, Capture capture = {});
};
