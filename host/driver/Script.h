#pragma once

#include "host/driver/Stage.h"

#include <string>

namespace host {

/// Plays the game by a script. README.md lists its lines. Throws a std::runtime_error that names the first line it
/// can't read, before anything runs, or the line that fails.
void play(Stage& stage, const std::string& script);

}  // namespace host
