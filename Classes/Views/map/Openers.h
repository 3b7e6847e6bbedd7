#pragma once

#include "Views/framework/PendingScreen.h"

// The way through the world: the openers of this folder's screens.

using LoadingGutData = PendingOpener<"LoadingGutData">;
using LoadingAreaData = PendingOpener<"LoadingAreaData">;
using LoadingAreaSelData = PendingOpener<"LoadingAreaSelData">;
using LoadingSweepData = PendingOpener<"LoadingSweepData">;
using LoadingSweepingResultData = PendingOpener<"LoadingSweepingResultData">;
using LoadingPrepareData = PendingOpener<"LoadingPrepareData">;
using LoadingQueueSelData = PendingOpener<"LoadingQueueSelData">;
using LoadingZoneData = PendingOpener<"LoadingZoneData">;

namespace RZ {
using RZLoadingGameBattleMapData = PendingOpener<"RZLoadingGameBattleMapData">;
}
