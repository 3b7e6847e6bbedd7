#pragma once

#include "host/driver/Stage.h"

#include <functional>

namespace host {

/// Runs the desktop host until the game or its script ends. `prepare` may change the setup before the stage is created.
/// Returns the program's exit code.
int runProgram(int count, char** arguments, const std::function<void(Stage::Setup& stage)>& prepare = {});

}  // namespace host
