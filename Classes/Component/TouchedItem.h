#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/input/Touch.h"

/// Whether the touch lies on the node itself, whatever is over it.
bool isTouchInside(const engine::Node* node, const engine::Touch& touch);
/// Whether a finger is on a button or a list below the node. What closes with a touch beside it stays open then: a hand
/// brushes the screen now and then.
bool isHeld(const engine::Node& node);
/// The hand that holds the phone rests at its sides, and means nothing by it.
bool isGrip(const engine::Touch& touch);
/// The lowest visible picture on `parent` that has a tag and that the touch lies on, or null.
engine::Sprite* itemForTouch(const engine::Node* parent, const engine::Touch& touch);
