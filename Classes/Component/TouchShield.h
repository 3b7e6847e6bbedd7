#pragma once

#include "engine/scene/Layer.h"

/// Takes all touches on its rectangle, so that they don't reach what is drawn behind it. Add it as a child of the node
/// that covers this area.
class TouchShield : public engine::Layer {
public:
    static TouchShield* create(engine::Size size, int priority) {
        return engine::createObject<TouchShield>(size, priority);
    }
    bool init(engine::Size size, int priority) {
        if (!Layer::init()) return false;
        setContentSize(size);
        setTouchPriority(priority);
        setTouchEnabled(true);
        return true;
    }

    bool onTouchBegan(engine::Touch& touch) override {
        return coversPoint(touch.getLocation()) && Layer::onTouchBegan(touch);
    }
    bool coversPoint(engine::Point location) override { return containsPoint(location); }
};
