#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/text/BitmapLabel.h"

#include <cstdint>
#include <functional>
#include <string>

/// Shows the time until a given moment, as "1D2H", "3M4S" or "0s".
class RZCountdownSprite : public engine::Sprite {
public:
    /// `onEnd` runs at the end of each countdown, except after `stopWithNoCallback`. A `labelScale` of 0 keeps the
    /// font's size.
    static RZCountdownSprite* create(engine::Size size = {}, std::function<void()> onEnd = {}, float labelScale = 0);

    /// Starts a countdown, or changes the end of the running one. If it was paused, it runs again, but `isPause` stays
    /// true until `resumeTimer` or `stop`.
    void start(std::int64_t endMillis);
    void stop();
    /// Stops the countdown without calling `onEnd`, and removes `onEnd` for good.
    void stopWithNoCallback();
    /// Pauses the countdown. `resumeTimer` moves its end by the length of the pause.
    void pauseTimer();
    void resumeTimer();
    bool isPause() const { return pausedAt_ != 0; }
    /// Whether the countdown is over or paused.
    bool isStop() const;
    void appendTime(int seconds) { endMillis_ += std::int64_t{seconds} * 1000; }

    void setLabelColor(engine::Color color) { timeLabel_->setColor(color); }
    /// Displays this text in place of the time, until the running countdown changes it again.
    virtual void showString(const std::string& text) { timeLabel_->setString(text); }

protected:
    void initWithTime(engine::Size size, std::function<void()> onEnd);
    engine::BitmapLabel* addLabel(engine::Point fraction);
    /// Displays the time left, which is given in milliseconds; 0 at the end.
    virtual void showMillis(std::int64_t millis);

    engine::Ref<engine::BitmapLabel> timeLabel_;

private:
    void run();
    void tick();

    std::function<void()> onEnd_;
    std::int64_t endMillis_ = 0;
    std::int64_t pausedAt_ = 0;
};

/// A countdown on the picture of a clock, with separate minutes and seconds.
class RZTimeSprite : public RZCountdownSprite {
public:
    static RZTimeSprite* create(engine::Size size = {}, std::function<void()> onEnd = {});
    /// Displays the text twice, in place of the minutes and of the seconds. No screen uses it yet.
    void showString(const std::string& text) override;

protected:
    void showMillis(std::int64_t millis) override;

private:
    engine::Ref<engine::BitmapLabel> secondLabel_;
};
