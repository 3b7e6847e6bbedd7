#pragma once

#include "engine/controls/ControlSlider.h"

#include <functional>

/// Picks how many, from 1 up: a slider between two buttons, whose steps its owner takes. The middle of the slider
/// stands at the node's position.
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
    /// The buttons stay as they are.
    void setEnable(bool enabled) { slider_->setEnabled(enabled); }
    bool isEnable() const { return slider_->isEnabled(); }

private:
    /// Beside the slider: 1 to its right, -1 to its left.
    void addButton(const char* frame, float side, Handler handler);

    engine::Ref<engine::ControlSlider> slider_;
};
