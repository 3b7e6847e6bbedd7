/*
 * Displays an integer and can roll it to a new value in equal steps. `changeCurValue` fixes the
 * target and schedules `roll`, which moves the shown value until `setValue` puts the exact target
 * in place and ends the schedule.
 */
#include "Component/RZNumberSprite.h"

#include "Utils/Resources.h"
#include "Utils/Text.h"

#include <algorithm>
#include <limits>

namespace {
constexpr auto kRoll = "roll";
constexpr float kLongestTick = 0.1f;

// A tenth of the change, or a hundredth above 1000: 57 gives 5 and 2500 gives 25. The result is
// never 0, since the caller divides by it; 4 gives 1.
int stepFor(int delta) {
    const int step = delta / (delta > 1000 || delta < -1000 ? 100 : 10);
    return step != 0 ? step : delta < 0 ? -1 : 1;
}

// Adds in a wider type, so the sum stops at the limits of int instead of overflowing.
int saturatedSum(int a, int b) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<long long>(0LL + a + b, Limits::min(), Limits::max()));
}
}  // namespace

RZNumberSprite* RZNumberSprite::create(int value) {
    return create(value, getImpactFontPath(), 1);
}

RZNumberSprite* RZNumberSprite::create(int value, const std::string& fontFile, float scale) {
    auto* number = engine::createObject<RZNumberSprite>();
    number->initWithText("", fontFile);
    number->setValue(value);
    number->setScale(scale);
    return number;
}

void RZNumberSprite::setValue(int value, int maxValue) {
    unschedule(kRoll);
    show(value, maxValue);
}

void RZNumberSprite::show(int value, int maxValue) {
    value_ = value;
    maxValue_ = maxValue;
    setString(maxValue > 0 ? formatString("%d/%d", value, maxValue) : intToString(value));
}

void RZNumberSprite::changeCurValue(int delta) {
    // Finishes the old roll first, so that no change is lost: 10 plus 50, then plus 20 halfway,
    // ends at 80.
    if (isScheduled(kRoll)) setValue(target_);
    target_ = saturatedSum(value_, delta);
    const int step = stepFor(delta);
    const int ticks = std::max(delta / step, 1);
    schedule(
        kRoll, [this, step](float) { roll(step); }, std::min(duration_ / static_cast<float>(ticks), kLongestTick));
}

void RZNumberSprite::roll(int step) {
    const int left = target_ - value_;
    // The last step takes whatever remains, so the number never passes its target.
    const bool arrives = step > 0 ? left <= step : left >= step;
    if (arrives) return setValue(target_);
    show(value_ + step, 0);
}
