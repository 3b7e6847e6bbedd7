#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Whether a finger at the point can mean the node: it shows there, and no layer above it that takes every touch covers
/// it. The node's own shape isn't asked.
bool isInReach(const Node& node, Point location);

/// Whether the point lies on the node's own rectangle.
bool isOnNode(const Node& node, Point location);

}  // namespace engine
