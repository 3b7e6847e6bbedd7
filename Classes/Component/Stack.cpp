#include "Component/Stack.h"

engine::ScrollView* createStack(engine::Size viewSize, const std::vector<engine::Node*>& things) {
    float height = 0;
    for (const engine::Node* thing : things) height += thing->getContentSize().height;
    auto* stack = engine::ScrollView::create(viewSize);
    stack->setDirection(engine::ScrollDirection::Vertical);
    stack->setContainerSize({viewSize.width, height});
    for (engine::Node* thing : things) {
        thing->setIgnoresAnchorForPosition(false);
        thing->setAnchorPoint(0.5f, 1);
        thing->setPosition(viewSize.width / 2, height);
        height -= thing->getContentSize().height;
        stack->addChild(thing);
    }
    stack->setContentOffset(stack->minContainerOffset());
    return stack;
}
