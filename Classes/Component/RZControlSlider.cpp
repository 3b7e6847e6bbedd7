/*
 * Joins a slider and its two end buttons into one node and forwards their events to the owner's
 * handlers. The buttons don't move the slider themselves; a handler can do that through the
 * setters, such as `setCurrMax`. New buttons stay disabled for a short time.
 */
#include "Component/RZControlSlider.h"

#include "engine/controls/ControlButton.h"

using engine::ControlButton;
using engine::ControlEvent;
using engine::ControlSlider;
using engine::NineSliceSprite;
using engine::Sprite;

namespace {

// Adapts a handler without arguments to the engine's signature. The check allows the owner to pass
// an empty handler, since calling an empty `std::function` throws.
engine::Control::Handler ignoringSender(RZControlSlider::Handler handler) {
    return [handler = std::move(handler)](engine::Control*, ControlEvent) {
        if (handler) handler();
    };
}

}  // namespace

RZControlSlider* RZControlSlider::create(float maxValue, float value, Handler onMaxButton, Handler onMinButton,
                                         Handler onValueChanged) {
    auto* made = engine::createObject<RZControlSlider>();
    ControlSlider* slider = ControlSlider::create(Sprite::createWithSpriteFrameName("number_bg.png"),
                                                  Sprite::createWithSpriteFrameName("number_bar.png"),
                                                  Sprite::createWithSpriteFrameName("number_ip.png"));
    // Both ends of the range are in place before the value is set.
    slider->setMaximumValue(maxValue);
    slider->setMinimumAllowedValue(1);
    slider->setMinimumValue(1);
    slider->setValue(value);
    slider->addTarget(ignoringSender(std::move(onValueChanged)), ControlEvent::ValueChanged);
    // `addButton` reads the slider's width, so the member must be set before the buttons are
    // added.
    made->slider_ = slider;
    made->addChild(slider);
    made->addButton("number_max.png", 1, std::move(onMaxButton));
    made->addButton("number_1.png", -1, std::move(onMinButton));
    return made;
}

void RZControlSlider::addButton(const char* frame, float side, Handler handler) {
    // Both buttons get the size of the same picture, whichever frame they show, so they match and
    // stand equally far out.
    const engine::Size size = Sprite::createWithSpriteFrameName("number_max.png")->getContentSize();
    ControlButton* button = ControlButton::create(nullptr, NineSliceSprite::createWithSpriteFrameName(frame));
    // The buttons are disabled at first. Otherwise a double tap on the button that opens the slider could also press
    // one of these, and the player would buy more than he wants.
    button->setEnabled(false);
    button->scheduleOnce(
        "open", [button](float) { button->setEnabled(true); }, 0.6f);
    button->setStep();
    button->setContentSize(size);
    // With a slider 300 wide and a button 60 wide, the buttons stand at 150 + 60 = 210 and at
    // -210.
    button->setPosition(side * (slider_->getContentSize().width / 2 + size.width), 0);
    button->addTarget(ignoringSender(std::move(handler)), ControlEvent::TouchUpInside);
    addChild(button);
}
