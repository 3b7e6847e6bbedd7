#pragma once

#include "engine/scene/Layer.h"

#include <functional>
#include <set>

/// Closes what it is put on by a touch beside that, which it keeps from nobody. A palm often lands with the thumb, or
/// just before it: so it waits a moment once the finger has left, and what the thumb presses meanwhile stays open. What
/// it aimed at a moment too late presses nothing.
class TouchBeside : public engine::Layer {
public:
    static TouchBeside* create(int priority, std::function<void()> close) {
        return engine::createObject<TouchBeside>(priority, std::move(close));
    }
    bool init(int priority, std::function<void()> close);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { fingers_.erase(touch.serial()); }
    void update(float elapsed) override;

private:
    std::function<void()> close_;
    std::set<unsigned> fingers_;  ///< the serials of their touches
    float secondsLeft_ = 0;       ///< until it closes
};
