#pragma once

#include "engine/base/Geometry.h"

#include <optional>
#include <string>

namespace engine {
class Node;
}

namespace host {

/// A node's name in scripts: its text, or else the name of its picture. Empty if it has neither.
std::string nameOf(engine::Node& node);

/// The centre of a node with this name that the player sees. `ordinal` counts those that nothing covers, from 1, from
/// the top and from the left. 0 means the node that is drawn above all others of the name.
std::optional<engine::Point> findTarget(const std::string& name, int ordinal = 0);

}  // namespace host
