#pragma once

#include "host/driver/Stage.h"

#include <functional>

namespace host {

/// Runs the desktop host until the game ends, in a window or by a script. `prepare` may change the setup before its
/// stage opens. Returns the program's exit code.
int runProgram(int count, char** arguments, const std::function<void(Stage::Setup& stage)>& prepare = {});

}  // namespace host
