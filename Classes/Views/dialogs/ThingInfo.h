#pragma once

#include "UserData/RZWareUserData.h"
#include "engine/scene/Node.h"

#include <functional>

/// The action of a card or item in a list of rewards or goods: opens its description over the screen. `onClosed` runs
/// when the description closes, unless the screen is gone by then.
std::function<void()> infoAction(const RZWareUserData& thing, engine::Node* screen,
                                 std::function<void()> onClosed = {});
