#pragma once

#include "Views/framework/PendingScreen.h"

// Fights against other players, and the world boss: the openers of this folder's screens.

using LoadingRankListData = PendingOpener<"LoadingRankListData">;
using LoadingPatrolData = PendingOpener<"LoadingPatrolData">;
using LoadingEnterData = PendingOpener<"LoadingEnterData">;
using LoadingFightAgainstData = PendingOpener<"LoadingFightAgainstData">;
using LoadingFAResultData = PendingOpener<"LoadingFAResultData">;
using LoadingPVPResultData = PendingOpener<"LoadingPVPResultData">;
using LoadingWorldBossData = PendingOpener<"LoadingWorldBossData">;
using LoadingWorldBossFightResultData = PendingOpener<"LoadingWorldBossFightResultData">;
