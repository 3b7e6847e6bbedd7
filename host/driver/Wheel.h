#pragma once

#include "engine/base/Geometry.h"

namespace host {

/// What a mouse's wheel does at a point of the window: it scrolls the topmost list there that has somewhere to go, or
/// turns its page. Notches away from the player are positive, and lead back to the list's beginning.
void turnWheel(engine::Point at, float notches);

}  // namespace host
