#pragma once

#include "Views/framework/LoadingData.h"

// The main hub, and what opens from it about the player himself: the openers of this folder's screens.

// --- Full pages.
/// Where everybody comes home to.
struct LoadingMainData {
    static LoadingData* create();
};
/// A new player makes his hero.
struct LoadingSelRoleData {
    static LoadingData* create();
};
struct LoadingNoticeData {
    static LoadingData* create();
};
struct LoadingMissionData {
    static LoadingData* create();
};
struct LoadingSettingData {
    static LoadingData* create();
};
struct LoadingHelpData {
    static LoadingData* create();
};
struct LoadingDiscussData {
    static LoadingData* create();
};
/// Plays any effect, for those who make them.
struct LoadingTestEffectData {
    static LoadingData* create();
};

// --- Popups.
/// The tool menu of the hub.
struct LoadingMenuData {
    static LoadingData* create();
};
/// What the game tells all players. For whoever finds `RZ::announcements().isReadAnnounce` false.
struct LoadingAnnouncementData {
    static LoadingData* create();
};
/// Makes a role for a player whose hero is chosen already. Whoever opens it takes over once the server lets him in.
struct LoadingCreateData {
    static LoadingData* create(int mainCard);
};
struct LoadingGiftCardData {
    static LoadingData* create();
};
