/*
 * Keeps a value within limits and shows it by the place of a thumb and the width of a window over
 * the progress picture. Finger movements and changed limits all go through `setValue`, which
 * limits the value, arranges the parts and reports a change. `Control` handles the press itself;
 * the touch methods here add the thumb's movement for the pressing touch.
 */
#include "engine/controls/ControlSlider.h"

#include "engine/controls/ScrollView.h"

#include <algorithm>
#include <cmath>

namespace engine {

ControlSlider* ControlSlider::create(Sprite* track, Sprite* progress, Sprite* thumb) {
    return createObject<ControlSlider>(track, progress, thumb);
}

bool ControlSlider::init(Sprite* track, Sprite* progress, Sprite* thumb) {
    if (!track || !progress || !thumb || !Control::init()) return false;
    track_ = track;
    progress_ = progress;
    thumb_ = thumb;
    progressWindow_ = ClipWindow::create();

    const Size size{track->getContentSize().width,
                    std::max(track->getContentSize().height, thumb->getContentSize().height)};
    setContentSize(size);
    setStep();
    track->setPosition(size.width / 2, size.height / 2);
    // The picture is fixed at the left of its window. `arrange` changes only the window's width,
    // so the picture is cut off and not squeezed.
    progress->setAnchorPoint(0, 0.5f);
    progress->setPosition(0, size.height / 2);
    addChild(track);
    progressWindow_->addChild(progress);
    addChild(progressWindow_.get());
    addChild(thumb);
    arrange();
    return true;
}

void ControlSlider::setValue(float value) {
    // The maximum is applied last and wins if the limits conflict. With a range of 0 to 10 and 3
    // as the lowest allowed value, 1 becomes 3 and 12 becomes 10.
    value = std::min(std::max({value, minimum_, minimumAllowed_}), maximum_);
    const bool changed = value != value_;
    value_ = value;
    arrange();
    // Comes last, so that handlers see the new value and the thumb in its new place.
    if (changed) sendActionsForControlEvents(ControlEvent::ValueChanged);
}

void ControlSlider::setMinimumValue(float value) {
    minimum_ = value;
    setValue(value_);
}

void ControlSlider::setMaximumValue(float value) {
    maximum_ = value;
    setValue(value_);
}

void ControlSlider::setMinimumAllowedValue(float value) {
    minimumAllowed_ = value;
    setValue(value_);
}

void ControlSlider::arrange() {
    const Size size = getContentSize();
    const float range = maximum_ - minimum_;
    // With a width of 200 and a range of 0 to 10, the value 3 gives x = 60. An empty range puts
    // the thumb at the left end and avoids a division by zero.
    const float x = range > 0 ? size.width * (value_ - minimum_) / range : 0;
    thumb_->setPosition(x, size.height / 2);
    progressWindow_->setContentSize({x, size.height});
}

void ControlSlider::moveThumbTo(const Touch& touch) {
    const float width = getContentSize().width;
    if (width <= 0) return;
    const float fraction = convertToNodeSpace(touch.getLocation()).x / width;
    setValue(minimum_ + std::clamp(fraction, 0.0f, 1.0f) * (maximum_ - minimum_));
}

bool ControlSlider::standsOnList() const {
    for (const Node* node = getParent(); node; node = node->getParent()) {
        const auto* list = dynamic_cast<const ScrollView*>(node);
        if (list && list->getDirection() != ScrollDirection::Horizontal) return true;
    }
    return false;
}

bool ControlSlider::onTouchBegan(Touch& touch) {
    const Ref<Control> alive(this);
    const bool isTaken = Control::onTouchBegan(touch);
    // Also true if a TouchDown handler has already cancelled the press.
    if (!isPressedBy(touch)) return isTaken;
    mayScroll_ = standsOnList();
    if (!mayScroll_) moveThumbTo(touch);
    return true;
}

void ControlSlider::onTouchMoved(Touch& touch) {
    const Ref<Control> alive(this);
    Control::onTouchMoved(touch);
    if (!isPressedBy(touch)) return;
    if (mayScroll_) {
        if (!touch.hasMoved()) return;
        const Point way = touch.getLocation() - touch.getStartLocation();
        // Decided once per press: a way of (4, 9) gives the finger to the list, while (9, 4) or a
        // tie moves the thumb from then on.
        if (std::abs(way.y) > std::abs(way.x)) return cancelPress();
        mayScroll_ = false;
    }
    moveThumbTo(touch);
}

void ControlSlider::onTouchEnded(Touch& touch) {
    const Ref<Control> alive(this);
    // The finger may have moved since the last `onTouchMoved`.
    if (isPressedBy(touch)) moveThumbTo(touch);
    // Clears the serial, so the thumb must be moved before this call.
    Control::onTouchEnded(touch);
}

void ControlSlider::refreshState() {
    if (!thumb_) return;
    for (Sprite* part : {track_.get(), progress_.get(), thumb_.get()}) {
        part->setColor(isEnabled() ? kWhite : kDisabledTint);
    }
}

Rect ControlSlider::touchArea() const {
    const Size size = getContentSize();
    // A thumb 30 wide on a track of 200 gives an area from -15 to 215.
    const float overhang = thumb_->getContentSize().width / 2;
    return {-overhang, 0, size.width + 2 * overhang, size.height};
}

}  // namespace engine
