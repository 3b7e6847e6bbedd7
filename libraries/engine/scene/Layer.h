#pragma once

#include "engine/input/TouchDispatcher.h"
#include "engine/scene/Node.h"

namespace engine {

/// A node as large as the window that can take touches. Its position is that of its bottom left corner.
class Layer : public Node, public TouchDelegate {
public:
    static Layer* create();
    bool init() override;

    /// Sets whether the layer takes touches. Disabling this also drops its current touch.
    void setTouchEnabled(bool enabled);
    bool isTouchEnabled() const { return touchEnabled_; }
    void onExit() override;

    TouchDelegate* touchDelegate() override { return touchEnabled_ ? this : nullptr; }
    /// Takes every touch. So a plain layer keeps touches away from what is behind it.
    bool onTouchBegan(Touch&) override { return true; }
    /// Drops the touch that the layer follows, if any. Called when the layer leaves the running scene or takes no more
    /// touches, and when the finger scrolls.
    virtual void dropTouch() {}
    bool coversPoint(Point) override { return true; }

private:
    bool touchEnabled_ = false;
};

/// A layer filled with one colour.
class ColorLayer : public Layer, public Tintable {
public:
    static ColorLayer* create(Color color, std::uint8_t opacity, Size size);
    /// As large as the window.
    static ColorLayer* create(Color color, std::uint8_t opacity);
    bool init() override;
    bool initWithColor(Color color, std::uint8_t opacity, Size size);
    bool initWithColor(Color color, std::uint8_t opacity);

    void draw(DrawList& list, const Transform& world) override;
};

}  // namespace engine
