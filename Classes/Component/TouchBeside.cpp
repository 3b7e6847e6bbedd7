#include "Component/TouchBeside.h"

#include "Component/TouchedItem.h"
#include "engine/scene/Director.h"

namespace {
constexpr float kHandLandsWithin = 0.1f;
}  // namespace

bool TouchBeside::init(int priority, std::function<void()> close) {
    if (!Layer::init()) return false;
    close_ = std::move(close);
    setTouchPriority(priority);
    setTouchSwallows(false);
    setTouchEnabled(true);
    scheduleUpdate();
    return true;
}

bool TouchBeside::onTouchBegan(engine::Touch& touch) {
    // The second tap on what has opened it isn't meant to close it.
    if (isTouchInside(getParent(), touch) ||
        engine::Director::shared().touchDispatcher().isResting(touch.getLocation(), this))
        return false;
    fingers_.insert(touch.serial());
    return true;
}

void TouchBeside::onTouchEnded(engine::Touch& touch) {
    if (fingers_.erase(touch.serial()) > 0) secondsLeft_ = kHandLandsWithin;
}

void TouchBeside::update(float elapsed) {
    if (isHeld(*getParent())) {
        fingers_.clear();
        secondsLeft_ = 0;
    }
    if (secondsLeft_ <= 0) return;
    secondsLeft_ -= elapsed;
    const engine::Ref<TouchBeside> keeper(this);
    if (secondsLeft_ <= 0) close_();
}
