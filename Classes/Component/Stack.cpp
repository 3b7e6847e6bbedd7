/*
 * Lays out nodes by their content sizes, in a column or in a line, and can put the result in a
 * scroll view. `createStack` wraps a column, while `createLine` and `createStrip` share
 * `placeSideBySide`. Sizes are read once, so the nodes need their final size beforehand. A node's
 * own scale is not counted.
 */
#include "Component/Stack.h"

engine::Node* createColumn(float width, const std::vector<engine::Node*>& things) {
    float height = 0;
    for (const engine::Node* thing : things) height += thing->getContentSize().height;
    auto* column = engine::Node::create();
    column->setContentSize({width, height});
    for (engine::Node* thing : things) {
        thing->setIgnoresAnchorForPosition(false);
        thing->setAnchorPoint(0.5f, 1);
        // `height` is the upper edge of the free space. It starts at the top of the column, since
        // y grows upwards, and falls by each node's height.
        thing->setPosition(width / 2, height);
        column->addChild(thing);
        height -= thing->getContentSize().height;
    }
    return column;
}

engine::ScrollView* createStack(engine::Size viewSize, const std::vector<engine::Node*>& things) {
    auto* stack = engine::ScrollView::create(viewSize, createColumn(viewSize.width, things));
    stack->setDirection(engine::ScrollDirection::Vertical);
    // The smallest offset shows the top of the column.
    stack->setContentOffset(stack->minContainerOffset());
    return stack;
}

namespace {
engine::Node* placeSideBySide(float height, const std::vector<engine::Node*>& things, float gap) {
    auto* line = engine::Node::create();
    float width = 0;
    for (engine::Node* thing : things) {
        const float ownWidth = thing->getContentSize().width;
        // The first node gets no gap. With widths 100 and 50 and a gap of 0.2, the second node
        // starts at 110 and the line is 160 wide.
        if (thing != things.front()) width += ownWidth * gap;
        thing->setAnchorPoint(0, 0.5f);
        thing->setPosition(width, height / 2);
        line->addChild(thing);
        width += ownWidth;
    }
    line->setContentSize({width, height});
    return line;
}
}  // namespace

engine::Node* createLine(float room, const std::vector<engine::Node*>& things, float gap) {
    auto* line = placeSideBySide(things.empty() ? 0 : things.front()->getContentSize().height, things, gap);
    if (const float width = line->getContentSize().width; width > room) line->setScale(room / width);
    return line;
}

engine::ScrollView* createStrip(engine::Size viewSize, const std::vector<engine::Node*>& things) {
    auto* strip = placeSideBySide(viewSize.height, things, 0);
    auto* view = engine::ScrollView::create(viewSize, strip);
    view->setDirection(engine::ScrollDirection::Horizontal);
    view->setContentOffset({});
    return view;
}
