#pragma once

#include "UserData/RZWareUserData.h"
#include "engine/scene/Node.h"

#include <functional>

/// What the touch of a thing in a list of rewards or goods does: it tells the player over the screen what that card or
/// item is. `closed` runs when he has closed that, while the screen lives.
std::function<void()> tellOf(const RZWareUserData& thing, engine::Node* screen, std::function<void()> closed = {});
