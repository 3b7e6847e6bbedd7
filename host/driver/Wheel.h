#pragma once

#include "engine/base/Geometry.h"

namespace host {

/// Turns the mouse's wheel at a point of the window: scrolls the topmost list there that can still move, or turns its
/// page. Notches away from the player are positive, and lead towards the list's beginning.
void turnWheel(engine::Point at, float notches);

}  // namespace host
