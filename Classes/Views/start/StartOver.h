#pragma once

#include "engine/scene/Scene.h"

#include <functional>
#include <string>

// Functions that lead from the game back to the screens before it.

/// Leaves the server, closes all pages and opens `firstScene`. Takes a few frames.
void startOver(std::function<engine::Scene*()> firstScene);
/// Opens the start screen anew, after a look for updates: the server may have been closed for a maintenance that has
/// changed the tables.
void returnToStart();

/// Goes back to the intro with a notice, when the game can't continue with the server. During the login, the start
/// screen stays open instead, and the player can try again there.
void loseServer(const std::string& reason);
/// To be called after the connection was lost. Calls `loseServer` with the reason.
void loseConnection();
