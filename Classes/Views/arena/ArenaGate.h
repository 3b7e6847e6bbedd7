#pragma once

#include "engine/scene/Node.h"

/// Whether the player's level is high enough for the arena. If not, a text over the page says so.
bool isArenaOpen(engine::Node* page);
