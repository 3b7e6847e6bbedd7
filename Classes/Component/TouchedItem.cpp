/*
 * Answers questions about where a touch lies and what fingers hold, by looking at the node tree as
 * it is at the moment of the call.
 */
#include "Component/TouchedItem.h"

#include "engine/controls/Control.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/Director.h"

#include <algorithm>

bool isTouchInside(const engine::Node* node, const engine::Touch& touch) {
    return node->containsPoint(touch.getLocation());
}

bool isHeld(const engine::Node& node) {
    // Searches the whole tree below the node, but doesn't test the node itself.
    return std::ranges::any_of(node.getChildren(), [](const auto& child) {
        const auto* button = dynamic_cast<const engine::Control*>(child.get());
        const auto* list = dynamic_cast<const engine::ScrollView*>(child.get());
        return (button && button->isPressed()) || (list && list->isDragging()) || isHeld(*child);
    });
}

bool isGrip(const engine::Touch& touch) {
    const float width = engine::Director::shared().getWinSize().width, x = touch.getLocation().x;
    // The distance to the nearer side counts. On a window 1000 wide, x = 960 is 40 from the right
    // side, which is less than 50.
    return std::min(x, width - x) < width * 0.05f;
}

engine::Sprite* itemForTouch(const engine::Node* parent, const engine::Touch& touch) {
    for (const auto& child : parent->getChildren()) {
        auto* sprite = dynamic_cast<engine::Sprite*>(child.get());
        if (sprite && sprite->isVisible() && sprite->getTag() >= 0 && isTouchInside(sprite, touch)) return sprite;
    }
    return nullptr;
}
