#pragma once

#include "Views/framework/LoadingData.h"

// The way into the game, from the account to the player's first page: the openers of those screens that need loading.

/// Loads the player once the game server has let him in, and opens the screen on which he goes on. Shown with
/// LoadingLayer::replaceNone, since it has no screen of its own.
struct LoadingNoneData {
    static LoadingData* create();
};
/// A new player makes his hero. A full page.
struct LoadingSelRoleData {
    static LoadingData* create();
};
/// Makes a role for a player whose hero is chosen already, and leads him into the game.
struct LoadingCreateData {
    static LoadingData* create(int mainCard);
};
