#include "Component/TouchedItem.h"

bool isTouchInside(const engine::Node* node, const engine::Touch& touch) {
    return node->containsPoint(touch.getLocation());
}

engine::Sprite* itemForTouch(const engine::Node* parent, const engine::Touch& touch) {
    for (const auto& child : parent->getChildren()) {
        auto* sprite = dynamic_cast<engine::Sprite*>(child.get());
        if (sprite && sprite->isVisible() && sprite->getTag() >= 0 && isTouchInside(sprite, touch)) return sprite;
    }
    return nullptr;
}
