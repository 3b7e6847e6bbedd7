#pragma once

#include "engine/scene/Node.h"

/// Whether the player's level opens the arena to him. If it doesn't, says so over the page.
bool isArenaOpen(engine::Node* page);
