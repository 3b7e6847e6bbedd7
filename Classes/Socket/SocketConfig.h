#pragma once

#include "engine/files/Value.h"

namespace RZ {

/// The settings for the servers: "webServer" is the address of the account service, "appId" this game's id there, and
/// "keepAliveInterval" the seconds between two heartbeats to the game server. If an update has brought a file without
/// "webServer", the file that came with the game is read instead: without the address, no later update could repair the
/// game.
engine::Value readSocketConfig();
/// The settings that came with the game, even if an update has replaced them.
engine::Value readPackagedSocketConfig();

}  // namespace RZ
