#pragma once

#include "Views/framework/PendingScreen.h"

// Fights: the openers of this folder's screens.

using LoadingFightData = PendingOpener<"LoadingFightData">;
using LoadingFightPlaceData = PendingOpener<"LoadingFightPlaceData">;
using LoadingAttractData = PendingOpener<"LoadingAttractData">;
