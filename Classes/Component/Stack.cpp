#include "Component/Stack.h"

engine::Node* createColumn(float width, const std::vector<engine::Node*>& things) {
    float height = 0;
    for (const engine::Node* thing : things) height += thing->getContentSize().height;
    auto* column = engine::Node::create();
    column->setContentSize({width, height});
    for (engine::Node* thing : things) {
        thing->setIgnoresAnchorForPosition(false);
        thing->setAnchorPoint(0.5f, 1);
        thing->setPosition(width / 2, height);
        column->addChild(thing);
        height -= thing->getContentSize().height;
    }
    return column;
}

engine::ScrollView* createStack(engine::Size viewSize, const std::vector<engine::Node*>& things) {
    auto* stack = engine::ScrollView::create(viewSize, createColumn(viewSize.width, things));
    stack->setDirection(engine::ScrollDirection::Vertical);
    stack->setContentOffset(stack->minContainerOffset());
    return stack;
}

engine::ScrollView* createStrip(engine::Size viewSize, const std::vector<engine::Node*>& things) {
    auto* strip = engine::Node::create();
    float width = 0;
    for (engine::Node* thing : things) {
        thing->setAnchorPoint(0, 0.5f);
        thing->setPosition(width, viewSize.height / 2);
        strip->addChild(thing);
        width += thing->getContentSize().width;
    }
    strip->setContentSize({width, viewSize.height});
    auto* view = engine::ScrollView::create(viewSize, strip);
    view->setDirection(engine::ScrollDirection::Horizontal);
    view->setContentOffset({});
    return view;
}
