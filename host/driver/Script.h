#pragma once

#include "host/driver/Stage.h"

#include <string>

namespace host {

/// Plays a script, whose commands are listed in README.md. Reads all lines before it runs the first one. If a line
/// can't be read, or fails when it runs, throws a std::runtime_error that names the line.
void play(Stage& stage, const std::string& script);

}  // namespace host
