#pragma once

#include "host/driver/Stage.h"

#include <string>

namespace host {

/// Plays the game by a script. README.md lists its lines. Throws a std::runtime_error that names the faulty line:
/// before anything runs if a line can't be read, otherwise when a line fails.
void play(Stage& stage, const std::string& script);

}  // namespace host
