#pragma once

#include <string>

/// Stores the player's login with an account of the game's own: the name in the settings, the password as a secret.
void saveAccount(const std::string& name, const std::string& password);
