#pragma once

#include "engine/base/Object.h"

#include <functional>

/// `Question::key` of the request to change worlds.
constexpr auto kWorldSwitch = "worlds";

/// Takes the player to the event's worlds or back, and ends his current stage. `onArrived` runs when the new worlds
/// have been loaded, if the page still exists.
void switchWorlds(engine::Object* page, std::function<void()> onArrived);
