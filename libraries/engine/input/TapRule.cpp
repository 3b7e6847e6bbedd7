#include "engine/input/TapRule.h"

#include "engine/input/Touch.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {
constexpr float kOneTap = 0.4f;
constexpr float kToSee = 0.3f, kToSeeWhileTapping = 2;
/// Whoever pauses for so long looks at what is there, and goes on because he means it.
constexpr float kTapsOn = 0.6f;
/// Nobody keeps a finger down for longer when he taps twice.
constexpr float kLongestHold = 0.1f;
constexpr float kSinceEver = std::numeric_limits<float>::max();
}  // namespace

bool TapRule::isMeant(Point place, const Price& price) const {
    const auto isTaken = [&](const Tap& tap) {
        // The second half of a double tap may land further beside the first than a neighbour lies.
        const bool paysAgain = !price.name.empty() && tap.price == price;
        const auto isSamePlace = paysAgain ? isSameThumb : isSameFingertip;
        return tap.takesPlace && tap.age < kOneTap && isSamePlace(tap.place, place);
    };
    if (std::ranges::any_of(taps_, isTaken)) return false;
    return price.name.empty() || timeSeen(place, price) >= (tapsOn(place) ? kToSeeWhileTapping : kToSee);
}

float TapRule::timeSeen(Point place, const Price& price) const {
    const auto isAbout = [&](const Tap& tap) { return isSameThumb(tap.place, place); };
    const auto last = std::find_if(taps_.rbegin(), taps_.rend(), isAbout);
    // The next row of a list has the same price, and lies where he hasn't tapped.
    if (last == taps_.rend()) return kSinceEver;
    // Also when it comes anew for each purchase.
    if (last->hasPressed && last->price == price) return kSinceEver;
    if (const auto seen = seen_.find(price); seen != seen_.end()) return seen->second;
    // Nothing has looked there, or a sliver of a row lies between the points. Where his thumb has just been about, it
    // may have come this moment.
    const auto hasJustBeenAbout = [&](const Tap& tap) { return tap.age < kTapsOn && isAbout(tap); };
    return std::ranges::any_of(taps_, hasJustBeenAbout) ? 0 : kSinceEver;
}

/// One tap before this isn't enough: he may have aimed at what was about to come.
bool TapRule::tapsOn(Point place) const {
    int tapsThere = 0;
    float since = 0;
    for (auto tap = taps_.rbegin(); tap != taps_.rend(); ++tap) {
        // Another finger's have nothing to do with it.
        if (!isSameThumb(tap->place, place)) continue;
        if (tap->age - since >= kTapsOn) return false;
        // What he has pressed was something else.
        if (tapsThere == 0 && tap->hasPressed) return true;
        since = tap->age;
        if (++tapsThere == 2) return true;
    }
    return false;
}

std::vector<Point> TapRule::placesInVain() const {
    std::vector<Point> places;
    for (const Tap& tap : taps_) {
        if (!tap.hasPressed && tap.age < 1) places.push_back(tap.place);
    }
    return places;
}

void TapRule::begin(unsigned touch, Point place, const Price& price, const Prices& around) {
    for (const Price& each : around) seen_.emplace(each, timeSeen(place, each));
    taps_.push_back({.touch = touch, .place = place, .price = price});
}

TapRule::Tap* TapRule::find(unsigned touch) {
    const auto tap = std::ranges::find(taps_, touch, &Tap::touch);
    return tap == taps_.end() ? nullptr : &*tap;
}

void TapRule::press(unsigned touch, bool isStep, const Prices& around) {
    Tap* tap = find(touch);
    if (!tap) return;
    tap->hasPressed = true;
    tap->takesPlace = !isStep;
    for (const Price& each : around) seen_[each] = kSinceEver;
}

void TapRule::end(unsigned touch) {
    if (Tap* tap = find(touch)) tap->age = std::min(tap->age, kLongestHold);
}

void TapRule::forget(unsigned touch) {
    std::erase_if(taps_, [touch](const Tap& tap) { return tap.touch == touch; });
}

void TapRule::look(float elapsed, bool isDim, const std::function<Prices(Point)>& pricesAround) {
    for (Tap& tap : taps_) tap.age += elapsed;
    std::erase_if(taps_, [](const Tap& tap) { return tap.age >= kToSeeWhileTapping; });
    std::map<Price, float> seen;
    for (const Tap& tap : taps_) {
        const float inSight = isDim && !tap.hasPressed ? 0 : elapsed;
        for (const Price& price : pricesAround(tap.place)) {
            const auto before = seen_.find(price);
            // What is new here has shown since the frame before.
            seen[price] = inSight + (before == seen_.end() ? 0 : before->second);
        }
    }
    seen_ = std::move(seen);
}

}  // namespace engine
