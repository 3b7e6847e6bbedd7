#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/input/Touch.h"

/// Whether the touch is on the node's area, even if something covers the node.
bool isTouchInside(const engine::Node* node, const engine::Touch& touch);
/// Whether a finger holds a button or a list on the node. Then a touch beside the node is probably the palm, and
/// shouldn't close anything.
bool isHeld(const engine::Node& node);
/// Whether the touch is at the side of the screen, where the hand holds the phone.
bool isGrip(const engine::Touch& touch);
/// The visible sprite on `parent` that has a tag and lies under the touch, or null. If several sprites lie there, the
/// one furthest behind is returned.
engine::Sprite* itemForTouch(const engine::Node* parent, const engine::Touch& touch);
