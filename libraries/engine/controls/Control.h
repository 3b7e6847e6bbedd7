#pragma once

#include "engine/scene/Layer.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// How a control looks at the moment.
enum class ControlState { Normal, Highlighted, Disabled };

/// The events of a control. Several events can be joined with | to a set.
enum class ControlEvent : unsigned {
    None = 0,
    TouchDown = 1 << 0,
    DragInside = 1 << 1,
    DragOutside = 1 << 2,
    DragEnter = 1 << 3,
    DragExit = 1 << 4,
    TouchUpInside = 1 << 5,
    TouchUpOutside = 1 << 6,
    TouchCancel = 1 << 7,
    ValueChanged = 1 << 8,
    Any = (1 << 9) - 1
};

constexpr ControlEvent operator|(ControlEvent a, ControlEvent b) {
    return static_cast<ControlEvent>(static_cast<unsigned>(a) | static_cast<unsigned>(b));
}
constexpr ControlEvent operator&(ControlEvent a, ControlEvent b) {
    return static_cast<ControlEvent>(static_cast<unsigned>(a) & static_cast<unsigned>(b));
}
constexpr bool any(ControlEvent events) {
    return events != ControlEvent::None;
}

/// A node that the player can press. It calls its targets when a finger touches it, moves on it or leaves it.
class Control : public Layer {
public:
    using Handler = std::function<void(Control* sender, ControlEvent event)>;

    bool init() override;

    /// Adds a function to call at these events. The functions are called in the sequence in which they were added. Wrap
    /// a function in `whileAlive` if the control may outlive an object that the function uses.
    void addTarget(Handler handler, ControlEvent events);
    /// Calls the targets for each event of the set, one event after the other.
    void sendActionsForControlEvents(ControlEvent events);

    /// A disabled control takes no touches and drops the current one. Setting the same state again only ends the
    /// highlight.
    virtual void setEnabled(bool enabled);
    bool isEnabled() const { return enabled_; }
    virtual void setHighlighted(bool highlighted);
    bool isHighlighted() const { return highlighted_; }
    ControlState getState() const;
    /// Marks each press of this control as a step that the player can undo, such as turning a page. Quick taps after
    /// each other then all count; see TouchDispatcher.
    void setStep() { isStep_ = true; }
    /// Call this if a press spends something or can't be undone. Taps that the player may not mean are then ignored;
    /// see TouchDispatcher.
    void setCosts() { costs_ = true; }
    bool costs() const override { return costs_; }

    /// Whether the touch is on a visible part of the control.
    bool isTouchInside(const Touch& touch) const;
    /// Whether the touch may press the control. False if the control is disabled, or if the touch has stopped a moving
    /// list.
    bool acceptsTouch(const Touch& touch) const;
    bool isPressed() const { return touchSerial_ != 0; }
    /// Ends the press without an effect, for example because the finger scrolls a list instead.
    void cancelPress();

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    /// Unlike a page, a control covers only its own rectangle.
    bool coversPoint(Point location) override { return touchArea().contains(convertToNodeSpace(location)); }
    void dropTouch() override { cancelPress(); }

protected:
    /// The colour of a disabled control that has no picture for this state.
    static constexpr Color kDisabledTint{150, 150, 150};

    /// Called when the control's state may have changed. Updates its appearance.
    virtual void refreshState() {}
    /// The area in which a touch counts as on the control, in the control's own coordinates.
    virtual Rect touchArea() const { return {{}, getContentSize()}; }
    bool isPressedBy(const Touch& touch) const { return touch.serial() == touchSerial_; }

private:
    struct Target {
        Handler handler;
        ControlEvent events;
    };

    void send(ControlEvent event);

    std::vector<std::shared_ptr<Target>> targets_;
    bool enabled_ = true;
    bool highlighted_ = false;
    bool isStep_ = false, costs_ = false;
    unsigned touchSerial_ = 0;  ///< serial of the pressing touch
    Point finger_;
};

}  // namespace engine
