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

/// The centre of a visible node with this name. If several nodes have the name, `ordinal` chooses one: 1 is the first
/// one from the top, and in the same row from the left. These don't include covered nodes. 0 chooses the node that is
/// drawn last, even if something covers it.
std::optional<engine::Point> findTarget(const std::string& name, int ordinal = 0);

}  // namespace host
