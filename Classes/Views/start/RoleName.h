#pragma once

#include <string>

// Names of players.

/// Whether the name has the length that the server accepts, and isn't blank.
bool isRoleNameValid(const std::string& name);
/// Whether the name consists only of invisible characters. False for an empty name.
bool isBlankName(const std::string& name);
/// A random valid name, made from the words in the tables; empty if many attempts find none.
std::string makeRoleName();
