#pragma once

#include "Views/framework/PendingScreen.h"

// Cards, teams and new recruits: the openers of this folder's screens.

using LoadingCardData = PendingOpener<"LoadingCardData">;
using LoadingTeamData = PendingOpener<"LoadingTeamData">;
using LoadingFriendData = PendingOpener<"LoadingFriendData">;
using LoadingRetinueLayerData = PendingOpener<"LoadingRetinueLayerData">;
using LoadingImageData = PendingOpener<"LoadingImageData">;
using LoadingRecruitData = PendingOpener<"LoadingRecruitData">;
using LoadingRecruitCardData = PendingOpener<"LoadingRecruitCardData">;
using LoadingPortalData = PendingOpener<"LoadingPortalData">;
