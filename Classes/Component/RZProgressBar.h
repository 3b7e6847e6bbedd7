#pragma once

#include "engine/drawing/ProgressTimer.h"
#include "engine/drawing/Sprite.h"
#include "engine/text/BitmapLabel.h"

#include <functional>
#include <string>

enum RZShowTimeTypeEnum { kShowTimePassed, kShowTimeLeft };

/// A bar that fills within a time, and can say how long that still takes. It hides when it is full. No screen uses it
/// yet: for a value there is `RZPropNumber`, for a rest of time `RZCountdownSprite`. Otherwise:
///
///     auto* bar = RZProgressBar::create("xp_bg", "xp_bar", true, [this] { onReady(); });
///     bar->setAnimationDuration(secondsLeft, 60);
///     bar->startAnimation();
class RZProgressBar : public engine::Sprite {
public:
    /// The frames are named without their ending. `onFull` runs at the end of every fill.
    static RZProgressBar* create(const std::string& background, const std::string& bar, bool showsTime,
                                 std::function<void()> onFull = {});

    /// The values between which the bar goes, 0 and 1 unless told otherwise. One that comes on the wrong side of the
    /// other takes the place next to it.
    void setMinValue(float value);
    void setMaxValue(float value);
    /// So many more fills follow the one that runs.
    void setMaxTimes(int repeats) { repeatsLeft_ = repeats; }
    void setIsShowTime(bool showsTime, RZShowTimeTypeEnum type);

    /// A whole fill takes `totalSeconds`; the bar is as full as the time that is over makes it.
    void setAnimationDuration(float secondsLeft, float totalSeconds);
    void startAnimation();
    void stopAnimation();
    /// Brings the bar to a value. At the greatest it is full, and the fill over.
    void setRealProgress(float value);

private:
    void show(float value);
    void finish();

    std::function<void()> onFull_;
    engine::Ref<engine::ProgressTimer> bar_;
    engine::Ref<engine::BitmapLabel> time_;
    RZShowTimeTypeEnum timeType_ = kShowTimeLeft;
    float min_ = 0, max_ = 1, value_ = 0;
    float totalSeconds_ = 0;
    int repeatsLeft_ = 0;
};
