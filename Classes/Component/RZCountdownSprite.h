#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/text/BitmapLabel.h"

#include <cstdint>
#include <functional>
#include <string>

/// Counts down to a moment of the clock, in a box without a picture of its own: "1D2H", "3M4S", "0s".
class RZCountdownSprite : public engine::Sprite {
public:
    /// `onEnd` runs each time the countdown ends, unless that was by `stopWithNoCallback`. A scale of 0 leaves the
    /// letters as they are.
    static RZCountdownSprite* create(engine::Size size = {}, std::function<void()> onEnd = {}, float labelScale = 0);

    /// Goes on to another end when it runs already. A pause stays one until `resumeTimer`.
    void start(std::int64_t endMillis);
    void stop();
    /// Also forgets `onEnd`.
    void stopWithNoCallback();
    /// The time until `resumeTimer` doesn't count.
    void pauseTimer();
    void resumeTimer();
    bool isPause() const { return pausedAt_ != 0; }
    /// Whether it doesn't run: it is over, or paused.
    bool isStop() const;
    void appendTime(int seconds) { endMillis_ += std::int64_t{seconds} * 1000; }

    void setLabelColor(engine::Color color) { timeLabel_->setColor(color); }

protected:
    void initWithTime(engine::Size size, std::function<void()> onEnd);
    engine::BitmapLabel* addLabel(engine::Point fraction);
    /// What is left; less than 1 once it is over.
    virtual void showMillis(std::int64_t millis);

    engine::Ref<engine::BitmapLabel> timeLabel_;

private:
    void run();
    void tick();

    std::function<void()> onEnd_;
    std::int64_t endMillis_ = 0;
    std::int64_t pausedAt_ = 0;
};

/// The same on a clock's face, with the minutes and the seconds apart.
class RZTimeSprite : public RZCountdownSprite {
public:
    static RZTimeSprite* create(engine::Size size = {}, std::function<void()> onEnd = {});

protected:
    void showMillis(std::int64_t millis) override;

private:
    engine::Ref<engine::BitmapLabel> secondLabel_;
};
