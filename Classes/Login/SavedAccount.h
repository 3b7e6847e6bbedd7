#pragma once

#include <string>

// The account of the game's own that the player has last logged in with. Its name is a setting; its password lies in a
// file that nobody but the player can read.

void saveAccount(const std::string& name, const std::string& password);
/// Of the password; empty where nothing can be kept.
std::string savedPasswordPath();
