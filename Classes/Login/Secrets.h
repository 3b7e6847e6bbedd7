#pragma once

#include <filesystem>
#include <string>

// Secrets are texts that others could misuse, such as a password. Each secret has its own file, which other programs
// can't read. When a new version of the game deletes the files of the old version, the secrets stay.

/// The path of a secret's file; empty when the game has no folder to write to.
std::string secretPath(const std::string& name);
/// Stores a secret; an empty text deletes it.
void storeSecret(const std::string& name, const std::string& text);
/// Reserves disk space, so that secrets can be stored even when the storage is full. False if the storage is full
/// already and no space was reserved before.
bool reserveSecretSpace();
bool isSecret(const std::filesystem::path& file);
