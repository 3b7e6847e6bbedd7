#pragma once

#include <filesystem>
#include <string>

// What is worth something to others, such as a password: each lies in a file that nobody but the player can read, and
// that outlasts the version of the game.

/// Where a secret lies; empty where nothing can be kept.
std::string secretPath(const std::string& name);
/// Forgets it when the text is empty.
void keepSecret(const std::string& name, const std::string& text);
/// Keeps room that secrets get once the storage is full. False when it is full already.
bool keepRoomForSecrets();
bool isSecret(const std::filesystem::path& file);
