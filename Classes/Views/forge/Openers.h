#pragma once

#include "Views/framework/LoadingData.h"

// The card forge: the openers of this folder's screens.

/// What the forge does with cards. The numbers are those of missions and buttons.
enum CardMakeTypeEnum {
    kCardMakeSkill = 0,    ///< masters teach a card's skill, and leave
    kCardMakeEvolve = 1,   ///< two of a line become one with a star more
    kCardMakeEmpower = 2,  ///< sets gems into a card
    kCardMakeSell = 3,
    kCardMakeEat = 5,          ///< a card gets the experience of others, which leave
    kCardMakeReincarnate = 6,  ///< cards for others that nobody knows yet
    kCardMakeCompound = 7,     ///< fragments become what they were
};

/// A page. Opens in the nearest mode that the player may use already, or in the one that his lesson is about.
struct LoadingCardMakeData {
    /// In the mode that the player used last.
    static LoadingData* create();
    static LoadingData* create(CardMakeTypeEnum mode);
};

/// The forge shows, and has yet to tell the player what has become of his work.
bool isForgeAtWork();
