#pragma once

#include "engine/scene/Layer.h"

/// Takes all touches on its rectangle, so that they don't reach what is drawn behind it. Add it as a child of the node
/// that covers this area.
class TouchShield : public engine::Layer {
public:
    static TouchShield* create(engine::Size size) { return engine::createObject<TouchShield>(size); }
    bool init(engine::Size size) {
        if (!Layer::init()) return false;
        setContentSize(size);
        setTouchEnabled(true);
        return true;
    }

    bool coversPoint(engine::Point location) override { return containsPoint(location); }
};
