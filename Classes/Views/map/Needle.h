#pragma once

#include "engine/drawing/Sprite.h"

/// The bobbing pin on the maps. On the map of a world, it marks the area where the player should go next; on the map of
/// all worlds, the world whose name is visible below. Its tip stands at its position.
engine::Sprite* createNeedle();
