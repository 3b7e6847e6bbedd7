/*
 * Shows the time left until an absolute moment on the clock. `start` stores that moment and
 * schedules `tick`, which computes the rest anew from the current time, so late frames cause no
 * drift. Once the moment has passed, `stop` shows zero and calls `onEnd_`. `initWithTime` makes no
 * labels, so a `create` function has to add them before anything is displayed.
 */
#include "Component/RZCountdownSprite.h"

#include "Data/Tips.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Utils/Time.h"

#include <utility>

using engine::BitmapLabel;

namespace {
constexpr auto kTick = "countdown";
}

RZCountdownSprite* RZCountdownSprite::create(engine::Size size, std::function<void()> onEnd, float labelScale) {
    auto* made = engine::createObject<RZCountdownSprite>();
    made->initWithTime(size, std::move(onEnd));
    made->timeLabel_ = made->addLabel({0.5f, 0.5f});
    if (labelScale > 0) made->timeLabel_->setScale(labelScale);
    return made;
}

void RZCountdownSprite::initWithTime(engine::Size size, std::function<void()> onEnd) {
    setContentSize(size);
    onEnd_ = std::move(onEnd);
}

BitmapLabel* RZCountdownSprite::addLabel(engine::Point fraction) {
    const engine::Size size = getContentSize();
    BitmapLabel* label = BitmapLabel::create("", getImpactFontPath(), size.width);
    label->setPosition(size.width * fraction.x, size.height * fraction.y);
    addChild(label);
    return label;
}

void RZCountdownSprite::start(std::int64_t endMillis) {
    endMillis_ = endMillis;
    run();
}

void RZCountdownSprite::run() {
    schedule(
        kTick, [this](float) { tick(); }, 0.1f);
}

void RZCountdownSprite::tick() {
    const std::int64_t left = endMillis_ - getTimeMillis();
    if (left < 0) return stop();
    showMillis(left);
}

void RZCountdownSprite::stop() {
    // `onEnd` may remove this sprite from its parent, so the reference keeps it alive until the
    // function returns.
    const engine::Ref<RZCountdownSprite> alive(this);
    pausedAt_ = 0;
    unschedule(kTick);
    showMillis(0);
    // A copy, since the callback may call `stopWithNoCallback`, which deletes `onEnd_`.
    const auto onEnd = onEnd_;
    if (onEnd) onEnd();
}

void RZCountdownSprite::stopWithNoCallback() {
    onEnd_ = nullptr;
    stop();
}

// Does nothing if already paused, since a second call would overwrite `pausedAt_` and lose part of
// the pause.
void RZCountdownSprite::pauseTimer() {
    if (isPause() || !isScheduled(kTick)) return;
    unschedule(kTick);
    pausedAt_ = getTimeMillis();
}

void RZCountdownSprite::resumeTimer() {
    if (!isPause()) return;
    // Paused at 10000 ms and resumed at 13000 ms, the end moves by 3000 ms. The exchange also
    // clears `pausedAt_`, which ends the pause.
    endMillis_ += getTimeMillis() - std::exchange(pausedAt_, 0);
    run();
}

bool RZCountdownSprite::isStop() const {
    // The last condition covers the moment between the end and the next tick, when the callback is
    // still scheduled.
    return isPause() || !isScheduled(kTick) || endMillis_ < getTimeMillis();
}

void RZCountdownSprite::showMillis(std::int64_t millis) {
    const std::string text = formatDurationLetters(static_cast<int>(millis / 1000));
    showString(text.empty() ? "0s" : text);
}

RZTimeSprite* RZTimeSprite::create(engine::Size size, std::function<void()> onEnd) {
    auto* made = engine::createObject<RZTimeSprite>();
    made->initWithTime(size, std::move(onEnd));
    Sprite* face = Sprite::createWithSpriteFrameName("countdown_bg.png");
    face->setPosition(size.width / 2, size.height / 2);
    made->addChild(face);
    made->timeLabel_ = made->addLabel({0.21f, 0.5f});
    made->secondLabel_ = made->addLabel({0.79f, 0.5f});
    return made;
}

void RZTimeSprite::showString(const std::string& text) {
    RZCountdownSprite::showString(text);
    secondLabel_->setString(text);
}

void RZTimeSprite::showMillis(std::int64_t millis) {
    // 125900 ms are 125 whole seconds, shown as "02" and "05". Full hours are left out.
    const auto seconds = static_cast<int>(millis / 1000);
    timeLabel_->setString(formatString("%02d", seconds / 60 % 60));
    secondLabel_->setString(formatString("%02d", seconds % 60));
}
