#pragma once

#include "engine/scene/Node.h"

#include <string>

/// Tells the player how something went: a text that rises over `parent` and fades. `place` is a fraction of its
/// size. It rises by a sixth of the parent's height, or of another one.
void showFloatingText(const std::string& text, engine::Node* parent, engine::Color color = {255, 0, 0},
                      engine::Point place = {0.5f, 0.65f}, float height = 0);

/// Lets a text or a picture move by the offset, fade, and go. It is gone after five units of time.
void runFloatAway(engine::Node* node, engine::Point offset, float timeUnit);
