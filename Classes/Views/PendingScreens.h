#pragma once

#include "Views/PendingScreen.h"

// Openers of screens that others open already, and that aren't built yet. Whoever builds one deletes its line.

using LoadingCardData = PendingOpener<"LoadingCardData">;
using LoadingConfirmData = PendingOpener<"LoadingConfirmData">;
using LoadingFightData = PendingOpener<"LoadingFightData">;
using LoadingGutData = PendingOpener<"LoadingGutData">;
using LoadingItemInfoData = PendingOpener<"LoadingItemInfoData">;
using LoadingPayInfoData = PendingOpener<"LoadingPayInfoData">;
using LoadingShopData = PendingOpener<"LoadingShopData">;
using LoadingStreamerData = PendingOpener<"LoadingStreamerData">;
using LoadingWaringData = PendingOpener<"LoadingWaringData">;
