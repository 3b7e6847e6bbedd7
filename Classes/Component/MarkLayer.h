#pragma once

#include "engine/scene/Layer.h"

#include <limits>

/// A coloured layer that takes all touches. On the scene, it stands in front of everything else, whatever is added
/// later. No screen shows it yet: popups darken the page themselves (`Views/framework/RZBaseLayer.h`), and
/// `TouchShield` covers only a part of the window.
class MarkLayer : public engine::ColorLayer {
public:
    static MarkLayer* createMarkLayer(engine::Color color, std::uint8_t opacity) {
        return engine::createObject<MarkLayer>(color, opacity);
    }
    bool init(engine::Color color, std::uint8_t opacity) {
        if (!initWithColor(color, opacity)) return false;
        setZOrder(std::numeric_limits<int>::max());
        setTouchEnabled(true);
        return true;
    }
};
