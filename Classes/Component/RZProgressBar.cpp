/*
 * Fills a bar from `min_` to `max_` over `totalSeconds_`, with an optional text for the time.
 * `startAnimation` schedules small steps by the real clock; each goes through `setRealProgress` to
 * `show`, which updates bar and text, and a full bar goes on to `finish`. The step length is
 * computed when the animation starts, so the range and the duration should be set before that.
 */
#include "Component/RZProgressBar.h"

#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Utils/Resources.h"
#include "Utils/Time.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::ProgressTimer;
using engine::Sprite;

namespace {
constexpr auto kFill = "fill";
}

RZProgressBar* RZProgressBar::create(const std::string& background, const std::string& bar, bool showsTime,
                                     std::function<void()> onFull) {
    auto* made = engine::createObject<RZProgressBar>();
    made->initWithSpriteFrameName(background + ".png");
    made->onFull_ = std::move(onFull);
    const Layout panel(made);
    made->bar_ = panel.add(ProgressTimer::createBar(Sprite::createWithSpriteFrameName(bar + ".png")), {0.5f, 0.5f});
    made->time_ = panel.add(engine::BitmapLabel::create("", getImpactFontPath()), {0.5f, 0.5f});
    made->time_->setVisible(showsTime);
    return made;
}

void RZProgressBar::setMinValue(float value) {
    // Keeps the minimum from exceeding the maximum: with a maximum of 100, a minimum of 150
    // becomes 99.
    min_ = value > max_ ? max_ - 1 : value;
    show(value_);
}

void RZProgressBar::setMaxValue(float value) {
    max_ = value < min_ ? min_ + 1 : value;
    show(value_);
}

void RZProgressBar::setIsShowTime(bool showsTime, RZShowTimeTypeEnum type) {
    timeType_ = type;
    time_->setVisible(showsTime);
    show(value_);
}

void RZProgressBar::setAnimationDuration(float secondsLeft, float totalSeconds) {
    totalSeconds_ = totalSeconds;
    // In a range from 0 to 100, 30 of 120 seconds left give 75. Without a duration, the bar is
    // full.
    show(totalSeconds > 0 ? max_ - double{max_ - min_} * secondsLeft / totalSeconds : max_);
}

/// Seconds from one step to the next. Long steps are divided, so that a slow bar still moves at least about once a
/// second.
float RZProgressBar::stepSeconds() const {
    if (max_ <= min_) return 0;
    const float seconds = totalSeconds_ * progressValue_ / (max_ - min_);
    // A step of 6 s is divided by 10 and takes 0.6 s; one of 25 s is divided by 30 and takes about
    // 0.83 s.
    return seconds > 1 ? seconds / (10 * std::floor((seconds + 9) / 10)) : seconds;
}

void RZProgressBar::startAnimation() {
    setVisible(true);
    // The lambda keeps the time of its last call, so a delayed step adds all the progress that was
    // missed.
    const auto grow = [this, before = getTimeMillis()](float) mutable {
        const std::int64_t now = getTimeMillis();
        const double elapsed = static_cast<double>(now - std::exchange(before, now)) / 1000;
        setRealProgress(totalSeconds_ > 0 ? value_ + (max_ - min_) * elapsed / totalSeconds_ : max_);
    };
    schedule(kFill, grow, stepSeconds());
}

void RZProgressBar::stopAnimation() {
    unschedule(kFill);
}

void RZProgressBar::setRealProgress(double value) {
    show(value);
    if (value_ >= max_) finish();
}

void RZProgressBar::show(double value) {
    // Clamping lets `setRealProgress` detect a full bar by comparing with `max_`. An empty range
    // counts as full.
    value_ = std::clamp<double>(value, min_, max_);
    const double fullness = max_ > min_ ? (value_ - min_) / (max_ - min_) : 1;
    bar_->setPercentage(static_cast<float>(100 * fullness));
    const int left = static_cast<int>(totalSeconds_ * (1 - fullness));
    // `left` is rounded down, so one is added and the last second shows as 1. With 0.4 of 10
    // seconds left, the text is for 1 second, or for 10 if it shows the time passed.
    const int seconds = timeType_ == kShowTimePassed ? static_cast<int>(totalSeconds_) - left : left + 1;
    time_->setString(fullness < 1 ? formatDurationLetters(seconds) : "");
}

void RZProgressBar::finish() {
    // `onFull` may remove the bar, so the reference keeps it alive until the end.
    const engine::Ref<RZProgressBar> alive(this);
    if (repeatsLeft_ > 0) {
        --repeatsLeft_;
        show(min_);
        // Starting again also resets the clock of the steps, so the new round begins at zero
        // elapsed time.
        startAnimation();
    } else {
        stopAnimation();
        setVisible(false);
    }
    // Runs after every round, not just the last, and after the bar's state is settled, so the
    // callback may start it again. It is called through a copy, which stays valid if `onFull_` is
    // replaced meanwhile.
    if (const auto onFull = onFull_) onFull();
}
