#pragma once

#include "engine/scene/Layer.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// How a control looks at the moment.
enum class ControlState { Normal = 1, Highlighted = 2, Disabled = 4 };

/// What happens to a control. Joined with |, a set of such events.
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
constexpr ControlEvent operator~(ControlEvent a) {
    return static_cast<ControlEvent>(~static_cast<unsigned>(a) & ((1u << 9) - 1));
}
constexpr ControlEvent operator&(ControlEvent a, ControlEvent b) {
    return static_cast<ControlEvent>(static_cast<unsigned>(a) & static_cast<unsigned>(b));
}
constexpr bool any(ControlEvent events) {
    return events != ControlEvent::None;
}

/// Something that the player can press. It tells its targets what a finger does to it. It gets touches from the
/// dispatcher, after full pages (priority 1), or from the page that it stands on. A touch that arrives both ways counts
/// once.
class Control : public Layer {
public:
    static constexpr int kTouchPriority = 1;

    using Handler = std::function<void(Control* sender, ControlEvent event)>;

    bool init() override;

    /// Targets run in the order in which they were added. A target with an owner keeps the owner alive while it runs,
    /// and doesn't run any more once the owner is gone.
    void addTarget(Handler handler, ControlEvent events, Object* owner = nullptr);
    /// Removes the owner's targets; with null, those without an owner.
    void removeTargets(Object* owner, ControlEvent events = ControlEvent::Any);
    /// Sends each event of the set, one after the other.
    void sendActionsForControlEvents(ControlEvent events);

    /// A disabled control takes no touches and drops the current one. Setting the same state again only ends the
    /// highlight.
    virtual void setEnabled(bool enabled);
    bool isEnabled() const { return enabled_; }
    /// A selected control looks pressed without a finger on it.
    virtual void setSelected(bool selected);
    bool isSelected() const { return selected_; }
    virtual void setHighlighted(bool highlighted);
    bool isHighlighted() const { return highlighted_; }
    ControlState getState() const;
    /// Each press is a step that the player can undo, so all of his quick taps count: see TapRule.
    void setStep() { isStep_ = true; }

    /// Whether the touch is on the control, and on a part of it that shows.
    bool isTouchInside(const Touch& touch) const;
    /// Whether a press may begin here now.
    bool acceptsTouch(const Touch& touch) const;
    bool isPressed() const { return touchSerial_ != 0; }
    /// The finger's touch now means something else, such as scrolling: it no longer presses the control.
    void cancelPress();

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    /// Unlike a page, a control covers only its own rectangle.
    bool coversPoint(Point location) override { return touchArea().contains(convertToNodeSpace(location)); }
    void dropTouch() override { cancelPress(); }

protected:
    /// Tints a disabled control that has no pictures for that state.
    static constexpr Color kDisabledTint{150, 150, 150};

    /// Called when the state may have changed, to show it.
    virtual void refreshState() {}
    /// Where a touch counts as on the control, in the control's own space.
    virtual Rect touchArea() const { return {{}, getContentSize()}; }
    bool isPressedBy(const Touch& touch) const { return touch.serial() == touchSerial_; }

private:
    struct Target {
        Handler handler;
        ControlEvent events;
        bool owned;
        WeakRef<Object> owner;
    };

    void send(ControlEvent event);

    std::vector<std::shared_ptr<Target>> targets_;
    bool enabled_ = true;
    bool selected_ = false;
    bool highlighted_ = false;
    bool isStep_ = false;
    unsigned touchSerial_ = 0;  ///< serial of the pressing touch
    Point finger_;
};

}  // namespace engine
