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

/// The centre of a visible node with this name. `ordinal` chooses among those that nothing covers, counted from the top
/// and then from the left: 1 is the first. 0 chooses the node that is drawn last.
std::optional<engine::Point> findTarget(const std::string& name, int ordinal = 0);

}  // namespace host
