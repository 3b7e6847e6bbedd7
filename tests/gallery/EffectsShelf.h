#pragma once

#include "engine/scene/Node.h"

#include <string>

/// What an effect happens to, as large as it is in the game: a fighter, a card, or one in the forge's ring.
engine::Node* createEffectTarget(const std::string& effectName);
