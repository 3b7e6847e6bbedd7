#pragma once

#include "engine/controls/ClipWindow.h"
#include "engine/controls/Control.h"
#include "engine/drawing/Sprite.h"

#include <limits>

namespace engine {

/// A thumb on a track, which picks a value between two limits. Sends `ValueChanged` whenever the value changes, also by
/// `setValue`. The part of the track left of the thumb shows the progress picture. On a list, a finger that moves up or
/// down scrolls the list and leaves the thumb where it is.
class ControlSlider : public Control {
public:
    static ControlSlider* create(Sprite* track, Sprite* progress, Sprite* thumb);
    bool init(Sprite* track, Sprite* progress, Sprite* thumb);

    void setValue(float value);
    float getValue() const { return value_; }
    /// The values at the ends of the track.
    void setMinimumValue(float value);
    void setMaximumValue(float value);
    float getMinimumValue() const { return minimum_; }
    float getMaximumValue() const { return maximum_; }
    /// The slider accepts no value below this one, even if its track begins lower.
    void setMinimumAllowedValue(float value);

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;

protected:
    void refreshState() override;
    /// Larger than the track, because at both ends half of the thumb lies outside the track.
    Rect touchArea() const override;

private:
    void moveThumbTo(const Touch& touch);
    bool standsOnList() const;
    void arrange();

    Ref<Sprite> track_, progress_, thumb_;
    Ref<ClipWindow> progressWindow_;
    bool mayScroll_ = false;  ///< it isn't clear yet whether the finger moves the thumb or scrolls the list
    float value_ = 0;
    float minimum_ = 0, maximum_ = 1;
    float minimumAllowed_ = -std::numeric_limits<float>::infinity();
};

}  // namespace engine
