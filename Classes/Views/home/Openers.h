#pragma once

#include "Views/framework/LoadingData.h"

// The main hub, and what opens from it about the player himself: the openers of this folder's screens.

// --- Full pages.
/// Where everybody comes home to.
struct LoadingMainData {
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
struct LoadingGiftCardData {
    static LoadingData* create();
};
