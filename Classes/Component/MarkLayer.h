#pragma once

#include "Utils/Colors.h"
#include "engine/scene/Layer.h"

#include <limits>

/// A coloured layer that takes all touches, and stands in front of everything else on its parent. No screen uses it
/// yet: popups darken the page themselves (`Views/framework/RZBaseLayer.h`), and `TouchShield` covers only a part of
/// the window.
class MarkLayer : public engine::ColorLayer {
public:
    static MarkLayer* createMarkLayer(TranslucentColor color) { return engine::createObject<MarkLayer>(color); }
    bool init(TranslucentColor color) {
        if (!initWithColor(color.color, color.opacity)) return false;
        setZOrder(std::numeric_limits<int>::max());
        setTouchEnabled(true);
        return true;
    }
};
