#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"

#include <optional>
#include <string>

/// A panel that its owner moves within bounds. It knows when a finger holds it, and which item lies under that.
/// No screen uses it yet: what scrolls is a list (`RowList`, `GridList`) or a strip (`createStrip`).
class RZScrollPanel : public engine::Layer {
public:
    static RZScrollPanel* create(engine::Size size);
    /// With a picture, and as large as that.
    static RZScrollPanel* create(const std::string& frame);

    /// Lets the panel's positions go from where it stands now as far as the rectangle says, and a little further where
    /// that has a size.
    void setBoundRect(engine::Rect rect);
    /// The nearest position within the bounds.
    engine::Point boundLayerPos(engine::Point position) const;

    /// Where the panel stood when the finger came that holds it.
    std::optional<engine::Point> getDragStart() const { return dragStart_; }
    /// The first item under the touch that can be pressed, or null.
    engine::MenuItem* itemForTouch(const engine::Touch& touch) const;

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }

private:
    engine::Point least_, most_;
    std::optional<engine::Point> dragStart_;
};
