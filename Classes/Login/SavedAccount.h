#pragma once

#include <string>

/// Stores the name and the password of an account that the player has registered in the game: the name in the settings,
/// the password as a secret (see Secrets.h).
void saveAccount(const std::string& name, const std::string& password);
