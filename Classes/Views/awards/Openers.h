#pragma once

#include "UserData/RZPayInfoUserData.h"
#include "UserData/RZWareUserData.h"
#include "Views/framework/LoadingData.h"

#include <string>

// Awards and events: the openers of this folder's screens.

// --- Popups.
enum LoginAwardTypeEnum {
    kLoginAwardDaily = 1,   ///< for the days on which the player came
    kLoginAwardOnline = 2,  ///< for staying
    kLoginAwardLevel = 3,   ///< for rising
};
/// Awards that the player takes one by one.
struct LoadingLoginAwardData {
    static LoadingData* create(LoginAwardTypeEnum type);
};
/// Cards to turn over, for days of logins in a row.
struct LoadingContinueAwardData {
    static LoadingData* create();
};
/// What the player has just received.
struct LoadingOpenBoxData {
    /// Out of a box.
    static LoadingData* create(RZ::Records<RZWareUserData> rewards);
    /// For his money.
    static LoadingData* create(engine::Ref<RZPayInfoUserData> offer);
};
/// Rewards under a line that says what they are for.
struct LoadingRewardItemsShowData {
    static LoadingData* create(const std::string& description, RZ::Records<RZWareUserData> rewards);
};

enum StreamerShowTypeEnum {
    kStreamerMission,  ///< a banner: a mission is done
    kStreamerChest,    ///< a chest bursts open
    kStreamerGiftBox,  ///< a gift that waits for the player's touch
};
/// Celebrates a reward before it shows. Closes by itself, with 1.
struct LoadingStreamerData {
    static LoadingData* create(StreamerShowTypeEnum type);
};
/// An empty popup; nothing leads there yet.
struct LoadingClimbingData {
    static LoadingData* create();
};

// --- Pages.
/// What can be won with a run of wins.
struct LoadingAwardData {
    static LoadingData* create();
};
/// The timed events, and the ways into them.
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
