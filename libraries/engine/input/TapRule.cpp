#include "engine/input/TapRule.h"

#include "engine/input/Touch.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {
constexpr float kOneTap = 0.4f;
constexpr float kToSee = 0.3f, kToSeeWhileTapping = 2;
/// Whoever pauses for so long looks at what is there, and goes on because he means it.
constexpr float kTapsOn = 0.45f;
/// Nobody keeps a finger down for longer when he taps twice.
constexpr float kLongestHold = 0.1f;
constexpr float kSinceEver = std::numeric_limits<float>::max();
}  // namespace

bool TapRule::isMeant(Point place, const Price& price) const {
    const auto isTaken = [&](const Tap& tap) {
        return tap.hasPressed && tap.age < kOneTap && isSameFingertip(tap.place, place);
    };
    if (std::ranges::any_of(taps_, isTaken)) return false;
    const auto seen = seen_.find(price);
    if (price.name.empty() || seen == seen_.end()) return true;
    const bool tapsOn = std::ranges::any_of(
        taps_, [&](const Tap& tap) { return !tap.hasPressed && tap.age < kTapsOn && tap.price == price; });
    return seen->second >= (tapsOn ? kToSeeWhileTapping : kToSee);
}

bool TapRule::isInVain() const {
    return std::ranges::any_of(taps_, [](const Tap& tap) { return !tap.hasPressed && tap.age < 1; });
}

void TapRule::begin(unsigned touch, Point place, const Price& price) {
    taps_.push_back({.touch = touch, .place = place, .price = price});
    // It was there before he came.
    seen_.emplace(price, kSinceEver);
}

TapRule::Tap* TapRule::find(unsigned touch) {
    const auto tap = std::ranges::find(taps_, touch, &Tap::touch);
    return tap == taps_.end() ? nullptr : &*tap;
}

void TapRule::press(unsigned touch) {
    if (Tap* tap = find(touch)) tap->hasPressed = true;
}

void TapRule::end(unsigned touch) {
    if (Tap* tap = find(touch)) tap->age = std::min(tap->age, kLongestHold);
}

void TapRule::forget(unsigned touch) {
    std::erase_if(taps_, [touch](const Tap& tap) { return tap.touch == touch; });
}

void TapRule::look(float elapsed, const std::function<Price(Point)>& priceAt) {
    for (Tap& tap : taps_) tap.age += elapsed;
    std::erase_if(taps_, [](const Tap& tap) { return tap.age >= kToSeeWhileTapping; });
    std::map<Price, float> seen;
    for (Tap& tap : taps_) {
        tap.price = priceAt(tap.place);
        const auto before = seen_.find(tap.price);
        seen[tap.price] = before == seen_.end() ? 0 : before->second + elapsed;
    }
    seen_ = std::move(seen);
}

}  // namespace engine
