#pragma once

#include "engine/scene/Layer.h"

/// Takes the touches on its rectangle, so that nothing below it gets them. Part of whatever it lies on.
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
