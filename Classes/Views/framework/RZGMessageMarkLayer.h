#pragma once

#include "Utils/TouchPriority.h"
#include "engine/scene/Layer.h"

/// A dark layer that takes all touches before banners, dialogs, popups and pages get them.
class RZGMessageMarkLayer : public engine::ColorLayer {
public:
    static RZGMessageMarkLayer* create() { return engine::createObject<RZGMessageMarkLayer>(); }
    bool init() override {
        if (!initWithColor(engine::kBlack, 125)) return false;
        setTouchPriority(kTouchMask);
        setTouchEnabled(true);
        return true;
    }
};
