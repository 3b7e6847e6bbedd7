#pragma once

#include "engine/scene/Node.h"

#include <string>

/// Shows a text that rises over `parent` and fades. `place` is a fraction of the parent's size. The text rises by a
/// sixth of `height`, which defaults to the parent's.
void showFloatingText(const std::string& text, engine::Node* parent, engine::Color color = {255, 0, 0},
                      engine::Point place = {0.5f, 0.65f}, float height = 0);

/// Moves a node by the offset, fades it and removes it, all within five time units.
void runFloatAway(engine::Node* node, engine::Point offset, float timeUnit);
