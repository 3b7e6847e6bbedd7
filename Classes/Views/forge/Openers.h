#pragma once

#include "UserData/RZMissionUserData.h"
#include "Views/framework/LoadingData.h"

// The card forge: the openers of this folder's screens.

/// What the forge does with cards. `Preferences::cardMakeIndex` and the ids of the modes' titles use these numbers.
enum CardMakeTypeEnum {
    kCardMakeSkill = 0,    ///< masters raise a card's skill, and are used up
    kCardMakeEvolve = 1,   ///< two cards of the same evolution line become one card with one more star
    kCardMakeEmpower = 2,  ///< sets gems into a card
    kCardMakeSell = 3,
    kCardMakeEat = 5,          ///< a card gets the experience of other cards, which are used up
    kCardMakeReincarnate = 6,  ///< exchanges cards for new cards that the server chooses
    kCardMakeCompound = 7,     ///< joins fragments into a card or an item
};

/// The page of the forge. During a lesson that the player can follow, it opens in the lesson's mode. Otherwise it opens
/// in the wanted mode or, if that isn't unlocked yet, in another one that is. `kCardMakeSell`, `kCardMakeEmpower` and
/// `kCardMakeCompound` open even if they are locked.
struct LoadingCardMakeData {
    /// In the mode that the player chose last on the forge's bar. Modes after `kCardMakeSell` aren't remembered.
    static LoadingData* create();
    static LoadingData* create(CardMakeTypeEnum mode);
};

/// Whether the player has what he needs for the work that this mission teaches in the forge. True if the mission
/// teaches none.
bool canFollowForgeLesson(const RZMissionUserData& mission);
