#pragma once

#include "Views/framework/PendingScreen.h"

// Things: buying, keeping and using them: the openers of this folder's screens.

using LoadingItemData = PendingOpener<"LoadingItemData">;
using LoadingItemInfoData = PendingOpener<"LoadingItemInfoData">;
using LoadingVipShowData = PendingOpener<"LoadingVipShowData">;
using LoadingShopData = PendingOpener<"LoadingShopData">;
using LoadingUseItemData = PendingOpener<"LoadingUseItemData">;
using LoadingPayInfoData = PendingOpener<"LoadingPayInfoData">;
using LoadingBuyItemData = PendingOpener<"LoadingBuyItemData">;
using LoadingLackPhysicalPowerData = PendingOpener<"LoadingLackPhysicalPowerData">;
using LoadingTwoItemData = PendingOpener<"LoadingTwoItemData">;
using LoadingStorageData = PendingOpener<"LoadingStorageData">;
