#pragma once

#include "engine/input/TouchDispatcher.h"
#include "engine/scene/Node.h"

namespace engine {

/// A node as large as the window that can take touches. Its position is that of its bottom left corner.
class Layer : public Node, public TouchDelegate {
public:
    static Layer* create();
    bool init() override;

    /// Sets whether the layer gets touches while it is in the running scene. Disabling this also drops its current
    /// touch.
    void setTouchEnabled(bool enabled);
    bool isTouchEnabled() const { return touchEnabled_; }
    void setTouchPriority(int priority);
    int getTouchPriority() const { return touchPriority_; }
    void setTouchSwallows(bool swallows);

    /// Registers the layer before its children enter, so that children of the same priority are asked first.
    void onEnter() override;
    void onExit() override;

    /// Claims every touch while the layer is visible, unless something in front of the layer covers the point. So a
    /// plain layer keeps touches away from what is behind it.
    bool onTouchBegan(Touch& touch) override;
    /// Drops the touch that the layer follows, if any. Called when the layer leaves the running scene or takes no more
    /// touches, and when the finger scrolls.
    virtual void dropTouch() {}
    Node* touchNode() override { return this; }
    bool coversPoint(Point) override { return true; }

protected:
    /// Called when the layer enters the running scene with touches enabled, and when they are enabled while it is
    /// there.
    virtual void registerWithTouchDispatcher();

private:
    bool touchEnabled_ = false;
    bool touchSwallows_ = true;
    int touchPriority_ = 0;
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
