#include "Component/TouchedItem.h"

#include "Utils/Scales.h"

#include <cmath>

bool isTouchInside(const engine::Node* node, const engine::Touch& touch) {
    return node->containsPoint(touch.getLocation());
}

bool hasMoved(const engine::Touch& touch) {
    constexpr float kSlack = 5;
    const engine::Point way = touch.getLocation() - touch.getStartLocation();
    return std::hypot(way.x, way.y) >= kSlack * getResourceScale();
}

engine::Sprite* itemForTouch(const engine::Node* parent, const engine::Touch& touch) {
    for (const auto& child : parent->getChildren()) {
        auto* sprite = dynamic_cast<engine::Sprite*>(child.get());
        if (sprite && sprite->isVisible() && sprite->getTag() >= 0 && isTouchInside(sprite, touch)) return sprite;
    }
    return nullptr;
}
