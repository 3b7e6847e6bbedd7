/*
 * Converts fractions of a panel into positions and sizes for its nodes, and measures nodes and
 * pictures back into such fractions. The functions that create a node all hand it to `add`, which
 * places it through `move`. The panel's size is the one read when the Layout was constructed, so a
 * panel that is resized later needs a new Layout.
 */
#include "Component/Layout.h"

using engine::Label;
using engine::Point;
using engine::Sprite;

void Layout::move(engine::Node* thing, Point at, Point anchor) const {
    // A node that ignores its anchor would be placed by its lower left corner, and `anchor` would
    // not shift it.
    thing->setIgnoresAnchorForPosition(false);
    thing->setAnchorPoint(anchor);
    thing->setPosition(size_.width * at.x, size_.height * at.y);
}

Label* Layout::text(const std::string& text, Point at, const TextLook& look) const {
    const engine::Size box{size_.width * look.box.width, size_.height * look.box.height};
    auto* label = Label::create(text, look.font, scaledFontSize(look.size), box, look.horizontal, look.vertical);
    label->setColor(look.color);
    // A box with a width but no height only wraps the text and never shrinks it here.
    if (box.height > 0) shrinkToFit(label, box);
    if (look.width > 0) shrinkToFit(label, {size_.width * look.width, 0});
    return add(label, at, look.anchor);
}

Sprite* Layout::picture(const std::string& frame, Point at, Point anchor) const {
    return add(Sprite::createWithSpriteFrameName(frame), at, anchor);
}

engine::NineSliceSprite* Layout::plate(const std::string& frame, engine::Size size, Point at, Point anchor) const {
    auto* made = engine::NineSliceSprite::createWithSpriteFrameName(frame);
    const engine::Size own = made->getOriginalSize();
    made->setPreferredSize({size.width > 0 ? size_.width * size.width : own.width,
                            size.height > 0 ? size_.height * size.height : own.height});
    return add(made, at, anchor);
}

// The bounding box includes the node's scale, so scale the node first. On a panel 400 wide, a node
// from 100 to 200 and a `place.x` of 1.2 give (100 + 120) / 400 = 0.55.
Point Layout::on(const engine::Node* thing, Point place) const {
    const engine::Rect box = thing->getBoundingBox();
    return {(box.minX() + place.x * box.size.width) / size_.width,
            (box.minY() + place.y * box.size.height) / size_.height};
}

engine::Size Layout::sizeOf(const std::string& frame, engine::Size times) const {
    // This sprite only serves to read the picture's size; it isn't added to the panel.
    const engine::Size own = Sprite::createWithSpriteFrameName(frame)->getContentSize();
    return {own.width * times.width / size_.width, own.height * times.height / size_.height};
}
