#pragma once

#include "engine/drawing/Sprite.h"

/// Marks where the player is to go next, on a world and on the chart of worlds. Its point stands at its position, and
/// it bobs.
engine::Sprite* createNeedle();
