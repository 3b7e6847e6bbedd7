#include "engine/input/TouchDispatcher.h"

#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace engine {

namespace {
constexpr float kRestSeconds = 0.5f;
/// How far a double tap may wander, as a part of the window's shorter side. Its neighbours lie further away.
constexpr float kFingertip = 0.05f;
/// How far it wanders while its owner waits for something to tap at, in the same measure.
constexpr float kThumb = 0.2f;
constexpr float kSecondsToSee = 1, kLongestToSee = 4;
/// After so many seconds, even somebody who taps on has seen what is there.
constexpr float kLongestRest = 1.5f;

bool sharesTouchOf(const Node* claimer, TouchDelegate& delegate) {
    const Node* node = delegate.touchNode();
    return delegate.sharesTouchesOfDescendants() && claimer && node && claimer->isDescendantOf(*node);
}

bool isWithin(float reach, Point a, Point b) {
    const Size window = Director::shared().getWinSize();
    return std::hypot(a.x - b.x, a.y - b.y) < std::min(window.width, window.height) * reach;
}
bool isSameFingertip(Point a, Point b) {
    return isWithin(kFingertip, a, b);
}
}  // namespace

bool TouchDelegate::coversPoint(Point location) {
    const Node* node = touchNode();
    return node && node->containsPoint(location);
}

void TouchDispatcher::setEnabled(bool enabled) {
    enabled_ = enabled;
    ignored_.clear();
}

void TouchDispatcher::enableOnceSeen() {
    enabled_ = true;
    secondsToLook_ = kRestSeconds;
}

void TouchDispatcher::waitUntilSeen() {
    cancelTouches();
    secondsUntilSeen_ = kSecondsToSee;
    longestUntilSeen_ = kLongestToSee;
}

void TouchDispatcher::waitUntilChosen() {
    if (!std::ranges::all_of(taps_, &Tap::hasPressed)) return waitUntilSeen();
    for (const Tap& tap : taps_) rests_.push_back({.place = tap.place, .pressed = {}, .secondsLeft = kSecondsToSee});
}

bool TouchDispatcher::hasYetToLook(Point location) const {
    return secondsToLook_ > 0 &&
           std::ranges::any_of(ignored_, [&](Point place) { return isWithin(kThumb, location, place); });
}

void TouchDispatcher::addDelegate(TouchDelegate* delegate, int priority, bool swallows) {
    if (!delegate || find(delegate)) return;
    receivers_.push_back({.delegate = delegate,
                          .priority = priority,
                          .swallows = swallows,
                          .arrival = ++arrivals_,
                          .keeper = delegate->touchNode()});
    sort();
}

void TouchDispatcher::removeDelegate(TouchDelegate* delegate) {
    for (auto& [id, claim] : claims_) std::erase(claim->holders, delegate);
    const Receiver* receiver = find(delegate);
    if (!receiver) return;
    // Let go last: the node may end here, and come back to this dispatcher.
    const Ref<Object> keeper = receiver->keeper;
    receivers_.erase(receivers_.begin() + (receiver - receivers_.data()));
}

void TouchDispatcher::setPriority(TouchDelegate* delegate, int priority) {
    Receiver* receiver = find(delegate);
    if (!receiver) return;
    receiver->priority = priority;
    sort();
}

void TouchDispatcher::setSwallows(TouchDelegate* delegate, bool swallows) {
    if (Receiver* receiver = find(delegate)) receiver->swallows = swallows;
}

void TouchDispatcher::removeAll() {
    for (auto& [id, claim] : claims_) claim->holders.clear();
    rests_.clear();
    uncovered_.clear();
    taps_.clear();
    secondsToLook_ = secondsUntilSeen_ = 0;
    const std::vector<Receiver> leaving = std::exchange(receivers_, {});
}

TouchDispatcher::Receiver* TouchDispatcher::find(const TouchDelegate* delegate) {
    const auto found = std::ranges::find(receivers_, delegate, &Receiver::delegate);
    return found == receivers_.end() ? nullptr : &*found;
}

void TouchDispatcher::sort() {
    std::ranges::sort(receivers_, [](const Receiver& a, const Receiver& b) {
        return a.priority != b.priority ? a.priority < b.priority : a.arrival > b.arrival;
    });
}

bool TouchDispatcher::isCovered(const Node* node, Point location) const {
    return std::ranges::any_of(receivers_, [&](const Receiver& receiver) {
        if (!receiver.swallows || receiver.asked) return false;
        const Node* other = receiver.delegate->touchNode();
        return other && other->isRunning() && other->isShownAt(location) && other->isDrawnAbove(*node) &&
               receiver.delegate->coversPoint(location);
    });
}

void TouchDispatcher::rest(Point location, Node* pressed) {
    rests_.push_back({.place = location, .pressed = pressed, .secondsLeft = kRestSeconds});
}

void TouchDispatcher::restBriefly(Point location) {
    rests_.push_back({.place = location, .pressed = {}, .secondsLeft = kRestSeconds, .age = kLongestRest});
}

void TouchDispatcher::uncover(Point location) {
    uncovered_.push_back({.place = location, .pressed = {}, .secondsLeft = kRestSeconds});
}

bool TouchDispatcher::wasJustUncovered(Point location) const {
    return std::ranges::any_of(uncovered_, [&](const Rest& rest) { return isSameFingertip(location, rest.place); });
}

void TouchDispatcher::tapOn(Point location, unsigned madeAfter) {
    for (Rest& rest : rests_) {
        if (isSameFingertip(location, rest.place) && rest.touch <= madeAfter && rest.age < kLongestRest)
            rest.secondsLeft = std::max(rest.secondsLeft, kRestSeconds);
    }
}

bool TouchDispatcher::wasJustTapped(const Node& node, bool inVain) const {
    return std::ranges::any_of(
        taps_, [&](const Tap& tap) { return !(inVain && tap.hasPressed) && node.containsPoint(tap.place); });
}

bool TouchDispatcher::isResting(Point location, const Node* node) const {
    return std::ranges::any_of(rests_, [&](const Rest& rest) {
        return isSameFingertip(location, rest.place) && (!node || rest.pressed.get() != node);
    });
}

void TouchDispatcher::passTime(float elapsed) {
    for (std::vector<Rest>* rests : {&rests_, &uncovered_}) {
        for (Rest& rest : *rests) {
            rest.secondsLeft -= elapsed;
            rest.age += elapsed;
        }
        std::erase_if(*rests, [](const Rest& rest) { return rest.secondsLeft <= 0; });
    }
    for (Tap& tap : taps_) tap.age += elapsed;
    std::erase_if(taps_, [](const Tap& tap) { return tap.age >= kSecondsToSee; });
    for (const auto& [id, claim] : claims_) claim->seconds += elapsed;
    // While a scene fades in, nobody can read what lies on it.
    if (!enabled_) return;
    for (float* left : {&secondsToLook_, &secondsUntilSeen_, &longestUntilSeen_}) {
        *left = std::max(*left - elapsed, 0.0f);
    }
}

const TouchDispatcher::Claim* TouchDispatcher::findClaim(unsigned serial) const {
    const auto found =
        std::ranges::find_if(claims_, [&](const auto& each) { return each.second->touch.serial() == serial; });
    return found == claims_.end() ? nullptr : found->second.get();
}

bool TouchDispatcher::hasSettled(unsigned serial) const {
    const Claim* claim = findClaim(serial);
    return claim && claim->seconds >= kRestSeconds &&
           isSameFingertip(claim->touch.getLocation(), claim->touch.getStartLocation());
}

bool TouchDispatcher::givesWay(unsigned serial, const Touch& next) const {
    return hasSettled(serial) && !isSameFingertip(findClaim(serial)->touch.getLocation(), next.getLocation());
}

void TouchDispatcher::cancelTouches() {
    uncovered_.clear();
    for (const Tap& tap : taps_) {
        if (!tap.hasPressed && tap.age < kRestSeconds && !isResting(tap.place, nullptr)) rest(tap.place, nullptr);
    }
    for (const auto& [id, claim] : std::map(claims_)) touchCancelled(id, claim->touch.getLocation());
}

void TouchDispatcher::touchBegan(int id, Point location) {
    if (!enabled_) {
        // Whoever taps elsewhere than before aims at what he sees coming.
        const auto isNear = [&](Point place) { return isWithin(kThumb, location, place); };
        const auto tapsOn = [&](const Tap& tap) { return !tap.hasPressed && isNear(tap.place); };
        if (std::ranges::any_of(taps_, tapsOn) || std::ranges::any_of(ignored_, isNear)) ignored_.push_back(location);
        // Who taps on where he has pressed something still means that, and nothing that is about to come.
        if (isResting(location, nullptr)) rest(location, nullptr);
        return;
    }
    if (secondsUntilSeen_ > 0) {
        secondsUntilSeen_ = std::min(kSecondsToSee, longestUntilSeen_);
        return;
    }
    if (hasYetToLook(location)) return tapOn(location, Touch::latest());
    if (claims_.contains(id)) touchCancelled(id, location);
    const auto claim = std::make_shared<Claim>(Claim{Touch(id, location), {}});
    claims_[id] = claim;

    const Touch* const outer = std::exchange(current_, &claim->touch);
    std::optional<const Node*> swallower;
    // A copy keeps everyone alive; whoever was removed by an earlier one is not asked.
    for (const Receiver& asked : std::vector(receivers_)) {
        if (!find(asked.delegate)) continue;
        Node* node = asked.delegate->touchNode();
        if (node && !node->isRunning()) continue;
        if (swallower && !sharesTouchOf(*swallower, *asked.delegate)) continue;
        // Before the call: a page that hands its touch on to its controls doesn't cover them.
        find(asked.delegate)->asked = true;
        if (!asked.delegate->onTouchBegan(claim->touch)) continue;
        // What any touch closes was pressed here.
        if (node && !node->isRunning()) rest(location, node);
        if (find(asked.delegate)) claim->holders.push_back(asked.delegate);
        if (asked.swallows && !swallower) swallower = node;
    }
    current_ = outer;
    for (Receiver& receiver : receivers_) receiver.asked = false;
    taps_.push_back({.place = location, .hasPressed = isResting(location, nullptr)});
    // What it has opened may have ended it before its receivers were known.
    const auto kept = claims_.find(id);
    if (kept == claims_.end() || kept->second != claim) tell(*claim, &TouchDelegate::onTouchCancelled);
}

void TouchDispatcher::touchMoved(int id, Point location) {
    pass(id, location, &TouchDelegate::onTouchMoved);
}

void TouchDispatcher::touchEnded(int id, Point location) {
    finish(id, location, &TouchDelegate::onTouchEnded);
}

void TouchDispatcher::touchCancelled(int id, Point location) {
    finish(id, location, &TouchDelegate::onTouchCancelled);
}

void TouchDispatcher::finish(int id, Point location, Event event) {
    const auto found = claims_.find(id);
    if (found == claims_.end()) return;
    const std::shared_ptr<Claim> claim = found->second;
    pass(id, location, event);
    // A call may itself have ended this touch, or begun the finger's next. Whoever still passes this one on stops.
    claim->holders.clear();
    const auto left = claims_.find(id);
    if (left != claims_.end() && left->second == claim) claims_.erase(left);
}

void TouchDispatcher::pass(int id, Point location, Event event) {
    const auto found = claims_.find(id);
    if (found == claims_.end()) return;
    const std::shared_ptr<Claim> claim = found->second;
    claim->touch.moveTo(location);
    tell(*claim, event);
}

void TouchDispatcher::tell(Claim& claim, Event event) {
    const Touch* const outer = std::exchange(current_, &claim.touch);
    for (TouchDelegate* holder : std::vector(claim.holders)) {
        // A touch that has ended while it began isn't told who leaves.
        if (!std::ranges::count(claim.holders, holder) || !find(holder)) continue;
        const Ref<Object> keeper(holder->touchNode());
        (holder->*event)(claim.touch);
    }
    current_ = outer;
}

}  // namespace engine
