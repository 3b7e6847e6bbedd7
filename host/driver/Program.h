#pragma once

#include "host/driver/Stage.h"

#include <functional>

namespace host {

/// The desktop host, from the options of its command line to the end of the game: in its window, or by a script. What
/// `prepare` changes holds for the stage that it opens. Returns the program's exit code.
int runProgram(int count, char** arguments, const std::function<void(Stage::Setup& stage)>& prepare = {});

}  // namespace host
