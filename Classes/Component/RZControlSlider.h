#pragma once

#include "engine/controls/ControlSlider.h"

#include <functional>

/// Lets the player choose a count of at least 1: a slider between two buttons. The owner decides what the buttons do.
/// The slider's middle is at the node's position.
class RZControlSlider : public engine::Node {
public:
    using Handler = std::function<void()>;

    static RZControlSlider* create(float maxValue, float value, Handler onMaxButton, Handler onMinButton,
                                   Handler onValueChanged);

    float getCurr() const { return slider_->getValue(); }
    void setCurr(float value) { slider_->setValue(value); }
    void setCurrMax() { setCurr(getMax()); }
    void setCurrMin() { setCurr(getMin()); }
    float getMax() const { return slider_->getMaximumValue(); }
    void setMax(float value) { slider_->setMaximumValue(value); }
    float getMin() const { return slider_->getMinimumValue(); }
    void setMin(float value) { slider_->setMinimumValue(value); }
    /// Enables or disables the slider, but not the two buttons.
    void setEnable(bool enabled) { slider_->setEnabled(enabled); }
    bool isEnable() const { return slider_->isEnabled(); }

private:
    /// `side`: 1 right of the slider, -1 left of it.
    void addButton(const char* frame, float side, Handler handler);

    engine::Ref<engine::ControlSlider> slider_;
};
