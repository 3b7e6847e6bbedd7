#pragma once

#include "engine/drawing/ProgressTimer.h"
#include "engine/drawing/Sprite.h"
#include "engine/text/BitmapLabel.h"

#include <functional>
#include <string>

enum RZShowTimeTypeEnum { kShowTimePassed, kShowTimeLeft };

/// A bar that fills up over time, with an optional countdown, and disappears when it is full. No screen uses it yet:
/// the game has `RZPropNumber` for values, and `RZCountdownSprite` for times.
///
///     auto* bar = RZProgressBar::create("xp_bg", "xp_bar", true, [this] { onReady(); });
///     bar->setAnimationDuration(secondsLeft, 60);
///     bar->startAnimation();
class RZProgressBar : public engine::Sprite {
public:
    /// `background` and `bar` are names of sprite frames, without ".png". `onFull` runs whenever the bar is full.
    static RZProgressBar* create(const std::string& background, const std::string& bar, bool showsTime,
                                 std::function<void()> onFull = {});

    /// The range of values, by default 0 to 1. A minimum above the maximum becomes the maximum - 1; a maximum below the
    /// minimum becomes the minimum + 1.
    void setMinValue(float value);
    void setMaxValue(float value);
    /// By how much the value grows at a time, by default 0.01. If that takes longer than a second, it grows by less.
    void setProgressValue(float value) { progressValue_ = value; }
    /// Repeats the animation this many times.
    void setMaxTimes(int repeats) { repeatsLeft_ = repeats; }
    void setIsShowTime(bool showsTime, RZShowTimeTypeEnum type);

    /// `totalSeconds`: the time for the whole bar; `secondsLeft`: the part of it that still remains.
    void setAnimationDuration(float secondsLeft, float totalSeconds);
    void startAnimation();
    void stopAnimation();
    /// Sets the value. At the maximum, the bar is full, and the animation ends or repeats.
    void setRealProgress(double value);

private:
    float stepSeconds() const;
    void show(double value);
    void finish();

    std::function<void()> onFull_;
    engine::Ref<engine::ProgressTimer> bar_;
    engine::Ref<engine::BitmapLabel> time_;
    RZShowTimeTypeEnum timeType_ = kShowTimeLeft;
    float min_ = 0, max_ = 1, progressValue_ = 0.01f;
    double value_ = 0;  ///< a double, because the progress of one frame within many hours is lost in a float
    float totalSeconds_ = 0;
    int repeatsLeft_ = 0;
};
