#pragma once

#include "engine/base/Object.h"

#include <functional>

/// The key of the question.
constexpr auto kWorldSwitch = "worlds";

/// Takes the player to the event's worlds, or back from them, and off the stage on which he is. `arrived` runs once the
/// state has the others, while the page is there.
void switchWorlds(engine::Object* page, std::function<void()> arrived);
