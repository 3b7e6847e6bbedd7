#pragma once

#include <string>

/// Remembers the account of the game's own that the player has last logged in with: its name as a setting, its password
/// as a secret.
void saveAccount(const std::string& name, const std::string& password);
