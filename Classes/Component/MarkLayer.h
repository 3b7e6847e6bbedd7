#pragma once

#include "Utils/Colors.h"
#include "engine/scene/Layer.h"

/// A veil over the whole window: as long as it is on the stage, nothing else gets a touch.
/// No screen uses it yet: popups have a veil of their own (`Views/framework/RZBaseLayer.h`), and `TouchShield` covers a
/// part of the window.
class MarkLayer : public engine::ColorLayer {
public:
    static MarkLayer* createMarkLayer(TranslucentColor color) { return engine::createObject<MarkLayer>(color); }
    bool init(TranslucentColor color) {
        if (!initWithColor(color.color, color.opacity)) return false;
        setTouchPriority(-999999);
        setTouchEnabled(true);
        return true;
    }
    /// Also those on what is drawn above it.
    bool onTouchBegan(engine::Touch&) override { return true; }
};
