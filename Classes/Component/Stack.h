#pragma once

#include "engine/controls/ScrollView.h"

#include <vector>

/// Things of different heights below each other, to be scrolled.
engine::ScrollView* createStack(engine::Size viewSize, const std::vector<engine::Node*>& things);
