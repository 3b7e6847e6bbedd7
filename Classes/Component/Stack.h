#pragma once

#include "engine/controls/ScrollView.h"

#include <vector>

/// Places nodes of any height one below the other, in a new node of this width.
engine::Node* createColumn(float width, const std::vector<engine::Node*>& things);
/// Places nodes of any height one below the other, in a scroll view.
engine::ScrollView* createStack(engine::Size viewSize, const std::vector<engine::Node*>& things);
/// Places nodes side by side. `gap` is a fraction of each node's width. If the nodes need more width than `room`, all
/// of them shrink.
engine::Node* createLine(float room, const std::vector<engine::Node*>& things, float gap = 0);
/// Places nodes side by side in a scroll view.
engine::ScrollView* createStrip(engine::Size viewSize, const std::vector<engine::Node*>& things);
