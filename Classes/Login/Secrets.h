#pragma once

#include <filesystem>
#include <string>

// Secrets are texts that others could misuse, such as a password. Each is stored in a file that only its owner can
// read, and that stays when a new version of the game deletes the other files.

/// The path of a secret's file; empty when the game has no folder to write to.
std::string secretPath(const std::string& name);
/// Stores a secret; an empty text deletes it.
void storeSecret(const std::string& name, const std::string& text);
/// Reserves disk space that secrets get once the storage is full. False when the storage is full and nothing is
/// reserved.
bool reserveSecretSpace();
bool isSecret(const std::filesystem::path& file);
