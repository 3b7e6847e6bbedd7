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
