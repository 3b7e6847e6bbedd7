#pragma once

#include "engine/scene/Director.h"

/// Finds the first node of the class `Thing` that `accepts` returns true for. A node comes before its children, and
/// these come in the order in which they are drawn. Null if there is none.
template <class Thing, class Accepts>
const Thing* findNode(const engine::Node& node, const Accepts& accepts) {
    const auto* found = dynamic_cast<const Thing*>(&node);
    if (found && accepts(*found)) return found;
    for (const auto& child : node.getChildren()) {
        if (const auto* below = findNode<Thing>(*child, accepts)) return below;
    }
    return nullptr;
}
/// The first node of the class `Thing` in the running scene.
template <class Thing>
const Thing* findNode() {
    return findNode<Thing>(*engine::Director::shared().getRunningScene(), [](const Thing&) { return true; });
}

/// The middle of a node on the screen, where a finger can touch it.
inline engine::Point middleOf(const engine::Node& node) {
    const auto [width, height] = node.getContentSize();
    return node.convertToWorldSpace({width / 2, height / 2});
}
