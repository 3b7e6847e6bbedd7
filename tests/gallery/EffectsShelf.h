#pragma once

#include "engine/scene/Node.h"

#include <string>

/// Creates the target of an effect, as large as it is in the game: a fighter, a card, or a card in the forge's ring.
engine::Node* createEffectTarget(const std::string& effectName);
