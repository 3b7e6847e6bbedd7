#pragma once

#include "engine/controls/ScrollView.h"

#include <vector>

/// Things of different heights below each other, in one node of that width.
engine::Node* createColumn(float width, const std::vector<engine::Node*>& things);
/// The same to be scrolled.
engine::ScrollView* createStack(engine::Size viewSize, const std::vector<engine::Node*>& things);
/// Things of one height side by side, with a gap that is a share of their widths. When they need more than `room`
/// together, all of it gets smaller.
engine::Node* createLine(float room, const std::vector<engine::Node*>& things, float gap = 0);
/// Things side by side, to be scrolled.
engine::ScrollView* createStrip(engine::Size viewSize, const std::vector<engine::Node*>& things);
