/*
 * Turns the touches on a node into control events and hands them to the added targets. A press
 * begins when `onTouchBegan` stores the serial of the touch; the later touch methods act only for
 * that serial, and the press is over once it is back at 0. Handlers run in the middle of these
 * methods and may release the control, so a reference is held across the calls. Subclasses join in
 * through `refreshState` and `touchArea`.
 */
#include "engine/controls/Control.h"

#include "engine/controls/ScrollView.h"

namespace engine {

bool Control::init() {
    if (!Layer::init()) return false;
    setContentSize({});
    setIgnoresAnchorForPosition(false);
    setAnchorPoint(0.5f, 0.5f);
    setTouchEnabled(true);
    return true;
}

void Control::addTarget(Handler handler, ControlEvent events) {
    targets_.push_back(std::make_shared<Target>(Target{std::move(handler), events}));
}

void Control::sendActionsForControlEvents(ControlEvent events) {
    const Ref<Control> alive(this);
    // `Any` is 511, so the bit runs from 1 to 256, which is `ValueChanged`. For TouchDown |
    // TouchCancel, `send` runs twice, with TouchDown first.
    for (unsigned bit = 1; bit < static_cast<unsigned>(ControlEvent::Any); bit <<= 1) {
        const auto event = static_cast<ControlEvent>(bit);
        if (any(events & event)) send(event);
    }
}

void Control::send(ControlEvent event) {
    // A copy, since a handler may add targets.
    const auto targets = targets_;
    // A target that a handler adds here is first called for the next event.
    for (const auto& target : targets) {
        if (any(target->events & event)) target->handler(this, event);
    }
}

void Control::setEnabled(bool enabled) {
    const Ref<Control> alive(this);
    enabled_ = enabled;
    // Cleared directly, so that `setHighlighted` in `cancelPress` finds nothing to change.
    highlighted_ = false;
    if (!enabled) cancelPress();
    refreshState();
}

void Control::setHighlighted(bool highlighted) {
    if (highlighted == highlighted_) return;
    highlighted_ = highlighted;
    refreshState();
}

ControlState Control::getState() const {
    if (!enabled_) return ControlState::Disabled;
    return highlighted_ ? ControlState::Highlighted : ControlState::Normal;
}

bool Control::isTouchInside(const Touch& touch) const {
    return touchArea().contains(convertToNodeSpace(touch.getLocation())) && isShownAt(touch.getLocation());
}

bool Control::acceptsTouch(const Touch& touch) const {
    for (const Node* node = getParent(); node; node = node->getParent()) {
        const auto* view = dynamic_cast<const ScrollView*>(node);
        if (view && view->isStoppedBy(touch)) return false;
    }
    return enabled_ && isTouchInside(touch);
}

void Control::cancelPress() {
    if (!isPressed()) return;
    const Ref<Control> alive(this);
    // Cleared before the handlers run. If one of them calls `cancelPress` again, that call returns
    // at once and TouchCancel isn't sent twice.
    touchSerial_ = 0;
    setHighlighted(false);
    sendActionsForControlEvents(ControlEvent::TouchCancel);
}

bool Control::onTouchBegan(Touch& touch) {
    if (!acceptsTouch(touch)) return false;
    // The screen may report a broad thumb as two touches. The second one presses nothing.
    if (isPressed()) return true;
    // Even if the touch may not press anything, the control claims it, so that it doesn't reach what is behind the
    // control. The touch can still scroll a list.
    if (!touch.tryPress()) return true;
    if (isStep_) touch.setStep();
    const Ref<Control> alive(this);
    touchSerial_ = touch.serial();
    finger_ = touch.getLocation();
    setHighlighted(true);
    sendActionsForControlEvents(ControlEvent::TouchDown);
    return true;
}

void Control::onTouchMoved(Touch& touch) {
    if (!isPressedBy(touch) || touch.getLocation() == finger_) return;
    const Ref<Control> alive(this);
    finger_ = touch.getLocation();
    const bool inside = isTouchInside(touch);
    // `highlighted_` remembers whether the finger was inside before. The first move out of the
    // area sends DragExit, and further moves outside send DragOutside.
    if (inside == highlighted_) {
        sendActionsForControlEvents(inside ? ControlEvent::DragInside : ControlEvent::DragOutside);
        return;
    }
    setHighlighted(inside);
    sendActionsForControlEvents(inside ? ControlEvent::DragEnter : ControlEvent::DragExit);
}

void Control::onTouchEnded(Touch& touch) {
    if (!isPressedBy(touch)) return;
    const Ref<Control> alive(this);
    // With the press already over, a handler that disables the control causes no TouchCancel after
    // the TouchUp event.
    touchSerial_ = 0;
    setHighlighted(false);
    sendActionsForControlEvents(isTouchInside(touch) ? ControlEvent::TouchUpInside : ControlEvent::TouchUpOutside);
}

void Control::onTouchCancelled(Touch& touch) {
    if (isPressedBy(touch)) cancelPress();
}

}  // namespace engine
