#pragma once

#include "Views/PendingScreen.h"

// Openers of screens that others open already, and that aren't built yet. Whoever builds one deletes its line.

using LoadingPayInfoData = PendingOpener<"LoadingPayInfoData">;
using LoadingShopData = PendingOpener<"LoadingShopData">;
