#pragma once

#include "Views/framework/PendingScreen.h"

// Openers of screens that others open already, and that aren't built yet. Whoever builds one deletes its line.

using LoadingAreaData = PendingOpener<"LoadingAreaData">;
using LoadingBuyItemData = PendingOpener<"LoadingBuyItemData">;
using LoadingCardData = PendingOpener<"LoadingCardData">;
using LoadingGutData = PendingOpener<"LoadingGutData">;
using LoadingItemInfoData = PendingOpener<"LoadingItemInfoData">;
using LoadingMainData = PendingOpener<"LoadingMainData">;
using LoadingPayInfoData = PendingOpener<"LoadingPayInfoData">;
using LoadingPVPResultData = PendingOpener<"LoadingPVPResultData">;
using LoadingSelRoleData = PendingOpener<"LoadingSelRoleData">;
using LoadingShopData = PendingOpener<"LoadingShopData">;
using LoadingStreamerData = PendingOpener<"LoadingStreamerData">;

namespace RZ {
using RZLoadingGameBattleMapData = PendingOpener<"RZLoadingGameBattleMapData">;
}
