#pragma once

#include "engine/scene/Director.h"

/// The first node of this kind that is accepted, from the back to the front, or null.
template <class Thing, class Accepts>
const Thing* findNode(const engine::Node& node, const Accepts& accepts) {
    const auto* found = dynamic_cast<const Thing*>(&node);
    if (found && accepts(*found)) return found;
    for (const auto& child : node.getChildren()) {
        if (const auto* below = findNode<Thing>(*child, accepts)) return below;
    }
    return nullptr;
}
/// On the scene that shows.
template <class Thing>
const Thing* findNode() {
    return findNode<Thing>(*engine::Director::shared().getRunningScene(), [](const Thing&) { return true; });
}

/// Where a finger meets the middle of a node.
inline engine::Point middleOf(const engine::Node& node) {
    const auto [width, height] = node.getContentSize();
    return node.convertToWorldSpace({width / 2, height / 2});
}
