#pragma once

#include "engine/controls/ScrollView.h"

#include <vector>

/// Things of different heights below each other, in one node of that width.
engine::Node* createColumn(float width, const std::vector<engine::Node*>& things);
/// The same to be scrolled.
engine::ScrollView* createStack(engine::Size viewSize, const std::vector<engine::Node*>& things);
/// Things side by side, to be scrolled.
engine::ScrollView* createStrip(engine::Size viewSize, const std::vector<engine::Node*>& things);
