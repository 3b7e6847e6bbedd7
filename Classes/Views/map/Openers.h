#pragma once

#include "Data/WorldTables.h"
#include "Protocol/StartRaidsResponse.h"
#include "UserData/RZGutUserData.h"
#include "UserData/RZMapUserData.h"
#include "UserData/RZQueueUserData.h"
#include "UserData/RZZoneUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>

// The way through the world: the openers of this folder's screens.

/// The areas of the world in which the player is.
struct LoadingAreaData {
    static LoadingData* create();
};

/// The stages of an area.
struct LoadingAreaSelData {
    static LoadingData* create(engine::Ref<RZZoneUserData> area);
};

/// Clears a stage again without walking through it.
struct LoadingSweepData {
    static LoadingData* create(int mapId);
};
struct LoadingSweepingResultData {
    static LoadingData* create(const RZ::StartRaidsResponse& result);
};

/// Where a team sets out to, as the server calls it.
enum class PrepareTypeEnum { Stage = 0, Loot = 1, Patrol = 2 };

/// The team before it sets out: to a stage, or to loot or patrol for a while.
struct LoadingPrepareData {
    static LoadingData* create(engine::Ref<RZMapUserData> stage);
    static LoadingData* create(PrepareTypeEnum errand);
};

/// Lets the player pick one of his teams; `shown` is the one he looks at, null for the default one.
struct LoadingQueueSelData {
    static LoadingData* create(engine::Ref<RZQueueUserData> shown, std::function<void(RZQueueUserData* team)> selected);
};

/// The worlds, to pick one.
struct LoadingZoneData {
    static LoadingData* create(std::function<void(RZZoneUserData* zone)> selected);
};

/// Tells a story over whatever shows.
struct LoadingGutData {
    static LoadingData* create(engine::Ref<RZGutUserData> story);
};

namespace RZ {

/// The map of a stage, on which the player walks.
struct RZLoadingGameBattleMapData {
    /// Whoever is at war goes on where he was, and nowhere else. Without a stage, the areas open.
    static LoadingData* create(const RZZoneMapInfoData* chosen = nullptr);
};

}  // namespace RZ
