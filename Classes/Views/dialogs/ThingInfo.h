#pragma once

#include "engine/scene/Node.h"

/// Tells the player over a screen what a card (type 1) or an item (type 2) is that he has touched in a list of rewards
/// or goods. Nothing for other types.
void showThingInfo(int type, int id, engine::Node* screen);
