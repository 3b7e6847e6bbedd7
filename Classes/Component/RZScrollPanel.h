#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"

#include <optional>
#include <string>

/// A panel that its owner can move within limits. Knows whether a finger holds it, and which menu item is under that
/// finger. No screen uses it yet: scrolling content is in a list (`RowList`, `GridList`) or a strip (`createStrip`).
class RZScrollPanel : public engine::Layer {
public:
    static RZScrollPanel* create(engine::Size size);
    /// With a picture, in the picture's size.
    static RZScrollPanel* create(const std::string& frame);

    /// Limits how far the owner can move the panel: it must always fill a window of the rectangle's size. The limits
    /// depend on the panel's current position. On each axis on which the rectangle's position or size isn't 0, the
    /// panel may move a little further.
    void setBoundRect(engine::Rect rect);
    /// The nearest position within the limits.
    engine::Point boundLayerPos(engine::Point position) const;

    /// The panel's position at the moment when the player touched it. Empty while no finger is on it.
    std::optional<engine::Point> getDragStart() const { return dragStart_; }
    /// The first enabled item under the touch, or null.
    engine::MenuItem* itemForTouch(const engine::Touch& touch) const;

    bool coversPoint(engine::Point location) override { return containsPoint(location); }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }

private:
    engine::Point least_, most_;
    std::optional<engine::Point> dragStart_;
};
