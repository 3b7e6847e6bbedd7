#pragma once

#include "Views/framework/LoadingData.h"

// The openers for LoadingLayer. The screens of this folder without an opener have a function `scene` instead.

/// Loads the player's data after the login, and opens the page on which he left the game. Open with
/// `LoadingLayer::replaceNone`, which leaves out the opener's empty page.
struct LoadingNoneData {
    static LoadingData* create();
};
/// The page on which a new player chooses his hero and his name.
struct LoadingSelRoleData {
    static LoadingData* create();
};
/// A popup that asks for a name, for a player whose hero is already chosen.
struct LoadingCreateData {
    static LoadingData* create(int mainCard);
};
