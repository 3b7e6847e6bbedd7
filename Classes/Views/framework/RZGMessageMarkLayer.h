#pragma once

#include "engine/scene/Layer.h"

/// A dark layer that keeps touches away from everything behind it.
class RZGMessageMarkLayer : public engine::ColorLayer {
public:
    static RZGMessageMarkLayer* create() { return engine::createObject<RZGMessageMarkLayer>(); }
    bool init() override {
        if (!initWithColor(engine::kBlack, 125)) return false;
        setTouchEnabled(true);
        return true;
    }
};
