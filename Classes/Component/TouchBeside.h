#pragma once

#include "engine/scene/Layer.h"

#include <functional>
#include <set>

/// Closes its parent when the player touches the screen outside of the parent. That touch still reaches what lies
/// there. The palm often touches the screen just before the thumb, so the parent closes only 0.1 s after the touch. If
/// a finger presses something on the parent meanwhile, the parent stays open. After closing, taps where the parent was
/// are ignored for 0.4 s, since the player may have aimed at the parent.
class TouchBeside : public engine::Layer {
public:
    static TouchBeside* create(std::function<void()> close) {
        return engine::createObject<TouchBeside>(std::move(close));
    }
    bool init(std::function<void()> close);

    bool sharesTouches() const override { return true; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { fingers_.erase(touch.serial()); }
    void update(float elapsed) override;

private:
    std::function<void()> close_;
    std::set<unsigned> fingers_;  ///< serials of the touches beside the parent
    float secondsLeft_ = 0;       ///< until the parent closes
};
