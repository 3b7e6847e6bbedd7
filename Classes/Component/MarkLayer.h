#pragma once

#include "Utils/Colors.h"
#include "engine/scene/Layer.h"

/// A coloured layer over the whole window that takes all touches. No screen uses it yet: popups darken the page
/// themselves (`Views/framework/RZBaseLayer.h`), and `TouchShield` covers only a part of the window.
class MarkLayer : public engine::ColorLayer {
public:
    static MarkLayer* createMarkLayer(TranslucentColor color) { return engine::createObject<MarkLayer>(color); }
    bool init(TranslucentColor color) {
        if (!initWithColor(color.color, color.opacity)) return false;
        setTouchPriority(-999999);
        setTouchEnabled(true);
        return true;
    }
    /// Takes every touch, even where another node is drawn in front of the layer.
    bool onTouchBegan(engine::Touch&) override { return true; }
};
