#pragma once

#include "engine/controls/ClipWindow.h"
#include "engine/controls/Control.h"
#include "engine/drawing/Sprite.h"

#include <limits>

namespace engine {

/// A thumb on a track, which picks a value between two limits. Sends `ValueChanged` whenever the value becomes another,
/// whoever sets it. The part of the track left of the thumb shows the progress picture. On a list it leaves the fingers
/// alone that scroll.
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
    /// How far the thumb may go, where that is less than the whole track.
    void setMinimumAllowedValue(float value);

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    /// The finger keeps the thumb, also when a list below scrolls with it.
    bool sharesTouchesOfDescendants() const override { return true; }

protected:
    void refreshState() override;
    /// The thumb sticks out at both ends of the track.
    Rect touchArea() const override;

private:
    void follow(const Touch& touch);
    bool standsOnList() const;
    void arrange();

    Ref<Sprite> track_, progress_, thumb_;
    Ref<ClipWindow> progressWindow_;
    bool mayScroll_ = false;  ///< it isn't clear yet what the finger wants
    float value_ = 0;
    float minimum_ = 0, maximum_ = 1;
    float minimumAllowed_ = -std::numeric_limits<float>::infinity();
};

}  // namespace engine
