#pragma once

#include "engine/base/Geometry.h"

#include <optional>
#include <string>

namespace engine {
class Node;
}

namespace host {

/// What a player would call a node: its text, or the name of its picture. Empty for what has neither.
std::string nameOf(engine::Node& node);

/// The centre of something that the player sees, by its name. `which` counts from 1, from the top and from the left;
/// without it, the topmost one is meant: what lies over all others.
std::optional<engine::Point> findTarget(const std::string& name, int which = 0);

}  // namespace host
