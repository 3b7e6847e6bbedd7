#include "engine/input/TapRule.h"

#include "engine/input/Touch.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {
constexpr float kSecondsBlocked = 0.4f;
constexpr float kSecondsToSee = 0.3f, kSecondsToSeeTappingOn = 2;
/// After a longer pause, the player has had time to look, so his next tap doesn't continue the earlier ones.
constexpr float kPauseSeconds = 0.6f;
/// The touches of a double tap are shorter than this. When a longer touch ends, its age is set back to this value, so
/// that it counts like a short tap.
constexpr float kLongestTapSeconds = 0.1f;
constexpr float kAlwaysSeen = std::numeric_limits<float>::max();
}  // namespace

bool TapRule::isMeant(Point place, const Price& price) const {
    const auto isTaken = [&](const Tap& tap) {
        // The second tap of a double tap must not pay again, even if it lands further away than the next button.
        const bool paysAgain = !price.name.empty() && tap.price == price;
        const auto isSamePlace = paysAgain ? isSameThumb : isSameFingertip;
        return tap.blocksPlace && tap.age < kSecondsBlocked && isSamePlace(tap.place, place);
    };
    if (std::ranges::any_of(taps_, isTaken)) return false;
    return price.name.empty() ||
           timeSeen(place, price) >= (isTappingOn(place) ? kSecondsToSeeTappingOn : kSecondsToSee);
}

float TapRule::timeSeen(Point place, const Price& price) const {
    const auto isAbout = [&](const Tap& tap) { return isSameThumb(tap.place, place); };
    const auto last = std::find_if(taps_.rbegin(), taps_.rend(), isAbout);
    // The player hasn't tapped near this place lately, so he may press at once. `seen_` doesn't help here: it only has
    // prices near his taps.
    if (last == taps_.rend()) return kAlwaysSeen;
    // The player has just pressed something with the same price here, so he knows it. For example, some popups open
    // again after each purchase.
    if (last->hasPressed && last->price == price) return kAlwaysSeen;
    if (const auto seen = seen_.find(price); seen != seen_.end()) return seen->second;
    // `updateSeen` may have missed the price, since it checks only some points around each tap. If the player has just
    // tapped nearby, the price counts as new.
    const auto hasJustBeenAbout = [&](const Tap& tap) { return tap.age < kPauseSeconds && isAbout(tap); };
    return std::ranges::any_of(taps_, hasJustBeenAbout) ? 0 : kAlwaysSeen;
}

/// Whether the player keeps tapping at this place without looking. A single earlier tap that pressed nothing doesn't
/// mean that: he may have waited for this button and tapped a little too early.
bool TapRule::isTappingOn(Point place) const {
    int tapsThere = 0;
    float since = 0;
    for (auto tap = taps_.rbegin(); tap != taps_.rend(); ++tap) {
        // Skips the taps of another finger.
        if (!isSameThumb(tap->place, place)) continue;
        if (tap->age - since >= kPauseSeconds) return false;
        // The last tap here pressed something else, and the new tap may still be meant for that.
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
    tap->blocksPlace = !isStep;
    for (const Price& each : around) seen_[each] = kAlwaysSeen;
}

void TapRule::end(unsigned touch) {
    if (Tap* tap = find(touch)) tap->age = std::min(tap->age, kLongestTapSeconds);
}

void TapRule::forget(unsigned touch) {
    std::erase_if(taps_, [touch](const Tap& tap) { return tap.touch == touch; });
}

void TapRule::updateSeen(float elapsed, bool isDim, const std::function<Prices(Point)>& pricesAround) {
    for (Tap& tap : taps_) tap.age += elapsed;
    std::erase_if(taps_, [](const Tap& tap) { return tap.age >= kSecondsToSeeTappingOn; });
    std::map<Price, float> seen;
    for (const Tap& tap : taps_) {
        const float inSight = isDim && !tap.hasPressed ? 0 : elapsed;
        for (const Price& price : pricesAround(tap.place)) {
            const auto before = seen_.find(price);
            // A new price was drawn in the last frame, so it has been visible for `elapsed`.
            seen[price] = inSight + (before == seen_.end() ? 0 : before->second);
        }
    }
    seen_ = std::move(seen);
}

}  // namespace engine
