#pragma once

#include "Data/WorldTables.h"
#include "Protocol/StartRaidsResponse.h"
#include "UserData/RZMapUserData.h"
#include "UserData/RZQueueUserData.h"
#include "UserData/RZZoneUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>

// Adventure: worlds, their areas, and the areas' stages. The openers of this folder's screens.

/// The page with the areas of the current world.
struct LoadingAreaData {
    static LoadingData* create();
};

/// A popup with the stages of an area.
struct LoadingAreaSelData {
    static LoadingData* create(engine::Ref<RZZoneUserData> area);
};

/// A popup to sweep a stage: to clear it again without walking through it.
struct LoadingSweepData {
    static LoadingData* create(int mapId);
};
struct LoadingSweepingResultData {
    static LoadingData* create(const RZ::StartRaidsResponse& result);
};

/// What a team is prepared for. The server uses these numbers.
enum class PrepareTypeEnum { Stage = 0, Loot = 1, Patrol = 2 };

/// The page on which the player prepares a team for a stage, for looting or for patrolling.
struct LoadingPrepareData {
    static LoadingData* create(engine::Ref<RZMapUserData> stage);
    static LoadingData* create(PrepareTypeEnum errand);
};

/// A popup to choose one of the teams. `shown`: the team that the player is looking at, or null for the default one.
struct LoadingQueueSelData {
    static LoadingData* create(engine::Ref<RZQueueUserData> shown,
                               std::function<void(RZQueueUserData* team)> onSelected);
};

/// A popup to choose a world.
struct LoadingZoneData {
    static LoadingData* create(std::function<void(RZZoneUserData* zone)> onSelected);
};

/// Shows a story above the current page.
struct LoadingGutData {
    static LoadingData* create(int gutId);
};

namespace RZ {

/// The adventure map of a stage.
struct RZLoadingGameBattleMapData {
    /// If the player is on a stage, opens that one and ignores `chosen`. Without a stage, opens the areas.
    static LoadingData* create(const RZZoneMapInfoData* chosen = nullptr);
};

}  // namespace RZ
