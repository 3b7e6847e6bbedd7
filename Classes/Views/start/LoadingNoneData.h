#pragma once

#include "Views/framework/LoadingData.h"

/// Loads the player once the game server has let him in, and opens the screen on which he goes on. Shown with
/// LoadingLayer::replaceNone, since it has no screen of its own.
struct LoadingNoneData {
    static LoadingData* create();
};
