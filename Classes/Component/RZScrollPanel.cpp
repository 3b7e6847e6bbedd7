/*
 * Stores the limits for a panel that its owner moves, and the position where a touch began. The
 * panel never moves itself: the owner reads `getDragStart`, works out a new position and passes it
 * through `boundLayerPos`. `setBoundRect` must come first, as it sets the limits.
 */
#include "Component/RZScrollPanel.h"

#include "Component/TouchedItem.h"
#include "Utils/Scales.h"
#include "engine/drawing/Sprite.h"

#include <algorithm>
#include <cmath>

using engine::MenuItem;
using engine::Point;
using engine::Size;
using engine::Sprite;

RZScrollPanel* RZScrollPanel::create(Size size) {
    auto* made = engine::createObject<RZScrollPanel>();
    made->setIgnoresAnchorForPosition(false);
    made->setAnchorPoint(0.5f, 0.5f);
    made->setContentSize(size);
    made->setTouchEnabled(true);
    return made;
}

RZScrollPanel* RZScrollPanel::create(const std::string& frame) {
    Sprite* picture = Sprite::createWithSpriteFrameName(frame);
    const Size size = picture->getContentSize();
    RZScrollPanel* made = create(size);
    picture->setPosition(size.width / 2, size.height / 2);
    made->addChild(picture);
    return made;
}

// An axis on which the rectangle is 0 keeps the panel where it is now. Otherwise, for example, a
// panel of width 1000 at x = 0 in a rectangle of width 800 at 0, with a slack of 50, may go from
// -250 to 50.
void RZScrollPanel::setBoundRect(engine::Rect rect) {
    const auto [x, y] = getPosition();
    const auto [width, height] = getContentSize();
    const float slack = std::trunc(50 * getResourceScale());
    least_ = {std::trunc(x), rect.origin.y + y};
    most_ = {rect.origin.x + x, std::trunc(y)};
    if (rect.origin.x != 0 || rect.size.width != 0) {
        least_.x = std::trunc(std::min(x, rect.size.width - width)) - slack;
        most_.x += slack;
    }
    if (rect.origin.y != 0 || rect.size.height != 0) {
        least_.y -= slack;
        most_.y = std::trunc(std::max(y, height - rect.size.height)) + slack;
    }
}

Point RZScrollPanel::boundLayerPos(Point position) const {
    // The lower limit is applied last, so it wins if the two limits cross.
    return {std::max(std::min(position.x, most_.x), least_.x), std::max(std::min(position.y, most_.y), least_.y)};
}

MenuItem* RZScrollPanel::itemForTouch(const engine::Touch& touch) const {
    // Looks only at direct children, in their order, so the earlier one wins where two items
    // overlap.
    for (const auto& child : getChildren()) {
        auto* item = dynamic_cast<MenuItem*>(child.get());
        if (item && item->isVisible() && item->isEnabled() && isTouchInside(item, touch)) return item;
    }
    return nullptr;
}

bool RZScrollPanel::onTouchBegan(engine::Touch&) {
    dragStart_ = getPosition();
    return true;
}

void RZScrollPanel::onTouchEnded(engine::Touch&) {
    dragStart_.reset();
}
