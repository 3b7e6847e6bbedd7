#pragma once

#include "Views/PendingScreen.h"

// Openers of screens that others open already, and that aren't built yet. Whoever builds one deletes its line.

using LoadingShopData = PendingOpener<"LoadingShopData">;
