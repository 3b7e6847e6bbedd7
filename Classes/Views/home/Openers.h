#pragma once

#include "UserData/RZMissionUserData.h"
#include "Views/framework/LoadingData.h"

// The openers of this folder's screens: the main hub, and the pages and popups about the player that open from it.

// --- Full pages.
/// The main hub.
struct LoadingMainData {
    static LoadingData* create();
};
struct LoadingNoticeData {
    static LoadingData* create();
};
struct LoadingMissionData {
    /// The player's current missions.
    static LoadingData* create();
    /// Other missions. No screen uses it yet.
    static LoadingData* createWithMissions(RZ::Records<RZMissionUserData> missions);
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
/// Plays any effect or any skill of the tables, for the artists.
struct LoadingTestEffectData {
    static LoadingData* create(bool showsSkills = false);
};

// --- Popups.
/// The tool menu of the hub.
struct LoadingMenuData {
    static LoadingData* create();
    /// The menu itself, for a page that adds it by hand: the same one until it closes, then a new one. No screen uses
    /// it yet: the hub opens the menu with `create`.
    static engine::Node* getSharedInstance();
};
/// The announcement to all players. To be opened while `RZ::announcements().isReadAnnounce` is false.
struct LoadingAnnouncementData {
    static LoadingData* create();
};
struct LoadingGiftCardData {
    static LoadingData* create();
};
