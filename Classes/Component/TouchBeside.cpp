#include "Component/TouchBeside.h"

#include "Component/TouchedItem.h"
#include "engine/scene/Director.h"

namespace {

constexpr float kHandLandsWithin = 0.1f;

/// Keeps the thumb that was on its way to what has closed from pressing what lay under that.
class Shield : public engine::Layer {
public:
    static void put(const engine::Node& over, int priority) {
        constexpr float kSeconds = 0.4f;
        const auto [width, height] = over.getContentSize();
        const engine::Point corner = over.convertToWorldSpace({}), end = over.convertToWorldSpace({width, height});
        auto* shield = engine::createObject<Shield>();
        shield->setPosition(corner);
        shield->setContentSize({end.x - corner.x, end.y - corner.y});
        shield->setTouchPriority(priority);
        shield->setTouchEnabled(true);
        shield->scheduleOnce(
            "gone", [shield](float) { shield->removeFromParent(); }, kSeconds);
        engine::Director::shared().getRunningScene()->addChild(shield, kOnTop);
    }
    bool coversPoint(engine::Point location) override { return containsPoint(location); }
    bool onTouchBegan(engine::Touch& touch) override { return coversPoint(touch.getLocation()); }

private:
    static constexpr int kOnTop = 1000;
};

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
    if (secondsLeft_ > 0) return;
    const engine::Ref<TouchBeside> keeper(this);
    Shield::put(*getParent(), getTouchPriority());
    close_();
}
