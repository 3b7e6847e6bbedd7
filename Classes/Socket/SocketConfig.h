#pragma once

#include "engine/files/Value.h"

namespace RZ {

/// How to reach the account service ("webServer"), as which game, and how often to show the game server that the player
/// is still there. Of an updated list without an address the one that came with the game takes the place: without it
/// no later update could mend the game.
engine::Value readSocketConfig();
/// As it came with the game, whatever updates have brought since.
engine::Value readPackagedSocketConfig();

}  // namespace RZ
