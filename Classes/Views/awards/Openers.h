#pragma once

#include "UserData/RZPayInfoUserData.h"
#include "UserData/RZWareUserData.h"
#include "Views/framework/LoadingData.h"

#include <string>

// Awards and events: the openers of this folder's screens.

// --- Popups.
enum LoginAwardTypeEnum {
    kLoginAwardDaily = 1,   ///< for the days on which the player has logged in
    kLoginAwardOnline = 2,  ///< for staying online
    kLoginAwardLevel = 3,   ///< for reaching a level
};
/// A list of awards that the player takes one by one; for `kLoginAwardOnline`, only the next award.
struct LoadingLoginAwardData {
    static LoadingData* create(LoginAwardTypeEnum type);
};
/// Cards to turn over, as the award for logging in on consecutive days.
struct LoadingContinueAwardData {
    static LoadingData* create();
};
/// A popup with the things that the player has just received.
struct LoadingOpenBoxData {
    /// Rewards from a box.
    static LoadingData* create(RZ::Records<RZWareUserData> rewards);
    /// What the player has bought with real money.
    static LoadingData* create(engine::Ref<RZPayInfoUserData> offer);
};
/// A strip of rewards, below a description.
struct LoadingRewardItemsShowData {
    static LoadingData* create(const std::string& description, RZ::Records<RZWareUserData> rewards);
};

enum StreamerShowTypeEnum {
    kStreamerMission,  ///< a banner for a finished mission
    kStreamerChest,    ///< a chest that bursts open
    kStreamerGiftBox,  ///< a gift that opens when the player touches it
};
/// An animation before a reward is shown. Closes with `Closing::Cancelled` when it has ended.
struct LoadingStreamerData {
    static LoadingData* create(StreamerShowTypeEnum type);
};
/// An empty popup. Nothing in the game opens it yet.
struct LoadingClimbingData {
    static LoadingData* create();
};

// --- Pages.
/// A list of the rewards for consecutive wins.
struct LoadingAwardData {
    static LoadingData* create();
};
/// The list of timed events, with a button for each.
struct LoadingActivityShowData {
    static LoadingData* create();
};
/// A creature that drops things when it is struck.
struct LoadingGollumData {
    static LoadingData* create();
};
/// The daily meal.
struct LoadingEatChickenData {
    static LoadingData* create();
};
