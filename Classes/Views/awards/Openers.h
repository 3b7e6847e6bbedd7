#pragma once

#include "Views/framework/PendingScreen.h"

// Awards and events: the openers of this folder's screens.

using LoadingLoginAwardData = PendingOpener<"LoadingLoginAwardData">;
using LoadingContinueAwardData = PendingOpener<"LoadingContinueAwardData">;
using LoadingAwardData = PendingOpener<"LoadingAwardData">;
using LoadingActivityShowData = PendingOpener<"LoadingActivityShowData">;
using LoadingGollumData = PendingOpener<"LoadingGollumData">;
using LoadingEatChickenData = PendingOpener<"LoadingEatChickenData">;
using LoadingClimbingData = PendingOpener<"LoadingClimbingData">;
using LoadingOpenBoxData = PendingOpener<"LoadingOpenBoxData">;
using LoadingRewardItemsShowData = PendingOpener<"LoadingRewardItemsShowData">;
using LoadingStreamerData = PendingOpener<"LoadingStreamerData">;
