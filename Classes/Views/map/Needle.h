#pragma once

#include "engine/drawing/Sprite.h"

/// The bobbing pin that marks where the player should go next, on the map of a world and on that of all worlds. Its tip
/// stands at its position.
engine::Sprite* createNeedle();
