#pragma once

#include "engine/base/Geometry.h"

namespace host {

/// Called when the player turns the mouse's wheel at this point of the window. Scrolls the topmost list there that can
/// still move; a list with pages turns one page. Positive notches scroll towards the list's beginning.
void turnWheel(engine::Point at, float notches);

}  // namespace host
