#pragma once

#include "Views/framework/PendingScreen.h"

// The main hub, and what opens from it about the player himself: the openers of this folder's screens.

using LoadingSelRoleData = PendingOpener<"LoadingSelRoleData">;
using LoadingTestEffectData = PendingOpener<"LoadingTestEffectData">;
using LoadingMainData = PendingOpener<"LoadingMainData">;
using LoadingMenuData = PendingOpener<"LoadingMenuData">;
using LoadingNoticeData = PendingOpener<"LoadingNoticeData">;
using LoadingMissionData = PendingOpener<"LoadingMissionData">;
using LoadingAnnouncementData = PendingOpener<"LoadingAnnouncementData">;
using LoadingSettingData = PendingOpener<"LoadingSettingData">;
using LoadingGiftCardData = PendingOpener<"LoadingGiftCardData">;
using LoadingHelpData = PendingOpener<"LoadingHelpData">;
