#pragma once

#include "engine/scene/Node.h"

#include <string>

/// Shows a text that rises over `parent` and fades out. `place` is its first position, as a fraction of the parent's
/// size. The text rises by a sixth of `height`; if that is 0, by a sixth of the parent's height.
void showFloatingText(const std::string& text, engine::Node* parent, engine::Color color = {255, 0, 0},
                      engine::Point place = {0.5f, 0.65f}, float height = 0);

/// Moves a node by `offset`, fades it out and removes it. This takes five times `timeUnit`, which is in seconds.
void runFloatAway(engine::Node* node, engine::Point offset, float timeUnit);
