#pragma once

#include "engine/scene/Layer.h"

#include <functional>
#include <set>

/// Closes its parent after a touch beside it. Doesn't take that touch from anything else. The palm often touches the
/// screen just before the thumb, so this waits a moment: if a finger presses something on the parent meanwhile, the
/// parent stays open. After closing, taps at its place are ignored for 0.4 s, since the player may have meant the
/// parent.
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
    std::set<unsigned> fingers_;  ///< serials of the touches beside the parent
    float secondsLeft_ = 0;       ///< until the parent closes
};
