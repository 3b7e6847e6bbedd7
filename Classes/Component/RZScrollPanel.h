#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/drawing/Sprite.h"
#include "engine/input/TouchDispatcher.h"

#include <optional>
#include <string>

/// A see-through panel that its owner moves within bounds. It knows since when a finger holds it, and what lies under
/// that.
class RZScrollPanel : public engine::Sprite, public engine::TouchDelegate {
public:
    static RZScrollPanel* create(engine::Rect area);
    /// With a picture, and as large as that.
    static RZScrollPanel* create(const std::string& frame);
    bool init(engine::Rect area);

    /// The panel's positions reach from where it stands now to that and the rectangle's corner; those of a rectangle
    /// that has a size go a little further.
    void setBoundRect(engine::Rect rect);
    /// The nearest position within the bounds.
    engine::Point boundLayerPos(engine::Point position) const;

    /// Where the panel stood when the finger came that holds it.
    std::optional<engine::Point> getDragStart() const { return dragStart_; }
    /// The first item under the touch that can be pressed, or null.
    engine::MenuItem* itemForTouch(const engine::Touch& touch) const;

    void setIsTouchEnabled(bool enabled);
    bool isTouchEnabled() const { return isTouchEnabled_; }
    /// A hidden panel takes no touches.
    void setVisible(bool visible) override;

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }
    void onEnter() override;
    void onExit() override;

private:
    engine::Point least_, most_;
    bool isTouchEnabled_ = false;
    std::optional<engine::Point> dragStart_;
};
