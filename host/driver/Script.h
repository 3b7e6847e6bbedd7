#pragma once

#include "host/driver/Stage.h"

#include <string>

namespace host {

/// Plays by script in a player's place: taps, waits, looks. README.md lists the lines. Throws a
/// std::runtime_error that names the first line which makes no sense, before anything runs, or which fails.
void play(Stage& stage, const std::string& script);

}  // namespace host
