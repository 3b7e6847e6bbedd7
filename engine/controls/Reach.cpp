/*
 * Tells whether a touch can mean a node, and whether it hits the node's rectangle.
 */
#include "engine/controls/Reach.h"

#include "engine/scene/Director.h"

namespace engine {

bool isInReach(const Node& node, Point location) {
    return node.isShownAt(location) && !Director::shared().touchDispatcher().isCovered(&node, location);
}

bool isOnNode(const Node& node, Point location) {
    // In the node's own space the rectangle starts at 0, 0, wherever the node stands.
    return Rect({}, node.getContentSize()).contains(node.convertToNodeSpace(location));
}

}  // namespace engine
