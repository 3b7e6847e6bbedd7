#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/input/Touch.h"

/// Whether the touch lies on the node itself, whatever is over it.
bool isTouchInside(const engine::Node* node, const engine::Touch& touch);
/// Whether the finger has moved too far for a tap: a resting one always trembles a little.
bool hasMoved(const engine::Touch& touch);
/// The lowest visible picture on `parent` that has a tag and that the touch lies on, or null.
engine::Sprite* itemForTouch(const engine::Node* parent, const engine::Touch& touch);
