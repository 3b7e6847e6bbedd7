#pragma once

#include "engine/scene/Scene.h"

#include <functional>
#include <string>

// Functions that lead from the game back to the screens before it.

/// Closes all pages, and forgets the player, and the pictures, tables, effects and number fonts, which an update may
/// change. The account and the chosen server survive, and so do the waiting times and the payments. The game calls this
/// only through `startOver`.
void forgetGame();
/// Ends a session or an update: leaves the server, forgets the game in the next frame, and then opens `firstScene`.
void startOver(std::function<engine::Scene*()> firstScene);
/// Opens the start screen anew, after a look for updates: the server may have been closed for a maintenance that has
/// changed the tables.
void returnToStart();

/// Goes back to the intro with a notice, when the game can't continue with the server. During the login, the start
/// screen stays open instead, and the player can try again there.
void loseServer(const std::string& reason);
/// To be called after the connection was lost. Calls `loseServer` with the reason.
void loseConnection();
