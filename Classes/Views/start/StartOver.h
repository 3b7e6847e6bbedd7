#pragma once

#include "engine/scene/Scene.h"

#include <functional>
#include <string>

// The way out of the game, from wherever the player is.

/// Takes him to one of the screens before the game. Runs over a few frames.
void startOver(std::function<engine::Scene*()> firstScene);

/// Goes back to where the game starts, since there is no going on with the server, and tells the player why.
void loseServer(const std::string& reason);
/// The same once the connection has gone.
void loseConnection();
