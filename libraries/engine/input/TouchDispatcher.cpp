#include "engine/input/TouchDispatcher.h"

#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <typeinfo>

namespace engine {

namespace {
/// Seconds. A finger that rests for so long belongs to a hand that only holds the phone.
constexpr float kSecondsToSettle = 0.5f;

bool sharesTouchOf(const Node* claimer, TouchDelegate& delegate) {
    const Node* node = delegate.touchNode();
    return delegate.sharesTouchesOfDescendants() && claimer && node && claimer->isDescendantOf(*node);
}

/// The class and the subject of the popup or page that the node stands on.
std::string pageOf(const Node& node) {
    for (const Node* parent = node.getParent(); parent; parent = parent->getParent()) {
        const auto* layer = dynamic_cast<const Layer*>(parent);
        if (layer && layer->isTouchEnabled() && !layer->sharesTouchesOfDescendants()) {
            return typeid(*layer).name() + layer->subject();
        }
    }
    return {};
}
}  // namespace

bool TouchDelegate::coversPoint(Point location) {
    const Node* node = touchNode();
    return node && node->containsPoint(location);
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
    // Kept until the end of this function, because the node's destructor may call this dispatcher again.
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
    rule_ = {};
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

bool TouchDispatcher::isReachedAt(const Receiver& receiver, Point location) const {
    const Node* node = receiver.delegate->touchNode();
    return node->isRunning() && node->isShownAt(location) && receiver.delegate->coversPoint(location) &&
           !isCovered(node, location);
}

TapRule::Price TouchDispatcher::priceAt(Point location) const {
    for (const Receiver& receiver : receivers_) {
        const std::string price = receiver.delegate->price();
        if (!price.empty() && isReachedAt(receiver, location)) return {pageOf(*receiver.delegate->touchNode()), price};
    }
    return {};
}

TapRule::Prices TouchDispatcher::pricesAround(Point location) const {
    // During a fade, the buttons of both scenes are registered, but none of them can be pressed. So there are no
    // prices.
    if (!enabled_) return {};
    TapRule::Prices prices;
    const std::vector<Point> points = pointsOfThumb(location);
    for (const Receiver& receiver : receivers_) {
        const std::string price = receiver.delegate->price();
        if (price.empty()) continue;
        const auto isReached = [&](Point point) { return isReachedAt(receiver, point); };
        if (std::ranges::any_of(points, isReached)) prices.push_back({pageOf(*receiver.delegate->touchNode()), price});
    }
    return prices;
}

void TouchDispatcher::updateSeen(float elapsed) {
    rule_.updateSeen(elapsed, Director::shared().isVeiled(), [this](Point place) { return pricesAround(place); });
}

bool TouchDispatcher::isMeant(Point location, const TapRule::Price& price) {
    // New buttons may have appeared since the last frame.
    updateSeen(0);
    const auto isNewThere = [&](const Receiver& receiver) {
        return receiver.delegate->hasJustChanged() && isReachedAt(receiver, location);
    };
    return rule_.isMeant(location, price) && std::ranges::none_of(receivers_, isNewThere);
}

void TouchDispatcher::passTime(float elapsed) {
    updateSeen(elapsed);
    for (const auto& [id, claim] : claims_) claim->seconds += elapsed;
}

const TouchDispatcher::Claim* TouchDispatcher::findClaim(unsigned serial) const {
    const auto found =
        std::ranges::find_if(claims_, [&](const auto& each) { return each.second->touch.serial() == serial; });
    return found == claims_.end() ? nullptr : found->second.get();
}

bool TouchDispatcher::hasSettled(unsigned serial) const {
    const Claim* claim = findClaim(serial);
    return claim && claim->seconds >= kSecondsToSettle &&
           isSameFingertip(claim->touch.getLocation(), claim->touch.getStartLocation());
}

bool TouchDispatcher::givesWay(unsigned serial, const Touch& next) const {
    return hasSettled(serial) && !isSameFingertip(findClaim(serial)->touch.getLocation(), next.getLocation());
}

bool TouchDispatcher::isBroadThumb(Point location) const {
    return std::ranges::any_of(
        claims_, [&](const auto& each) { return isSameFingertip(each.second->touch.getLocation(), location); });
}

void TouchDispatcher::cancelTouches() {
    for (const auto& [id, claim] : std::map(claims_)) touchCancelled(id, claim->touch.getLocation());
}

void TouchDispatcher::touchBegan(int id, Point location) {
    if (!enabled_) return rule_.begin(0, location, {}, {});
    if (claims_.contains(id)) touchCancelled(id, location);
    const bool isMoreOfAThumb = isBroadThumb(location);
    const auto claim = std::make_shared<Claim>(Claim{Touch(id, location), {}});
    const TapRule::Price price = priceAt(location);
    const TapRule::Prices around = pricesAround(location);
    claim->touch.setMeant(isMeant(location, price));
    if (!isMoreOfAThumb) rule_.begin(claim->touch.serial(), location, price, around);
    claims_[id] = claim;

    const Touch* const outer = std::exchange(current_, &claim->touch);
    std::optional<const Node*> swallower;
    // The copy keeps the receivers alive. A receiver that was removed by one of the earlier calls isn't asked any more.
    for (const Receiver& asked : std::vector(receivers_)) {
        if (!find(asked.delegate)) continue;
        Node* node = asked.delegate->touchNode();
        if (node && !node->isRunning()) continue;
        if (swallower && !sharesTouchOf(*swallower, *asked.delegate)) continue;
        // Set before the call: a page may pass the touch on to its controls, and must not count as covering them.
        find(asked.delegate)->asked = true;
        if (!asked.delegate->onTouchBegan(claim->touch)) continue;
        // The touch has made the receiver leave the running scene, for example a popup that any touch closes. That
        // counts as a press.
        if (node && !node->isRunning()) claim->touch.tryPress();
        if (find(asked.delegate)) claim->holders.push_back(asked.delegate);
        if (asked.swallows && !swallower) swallower = node;
    }
    current_ = outer;
    for (Receiver& receiver : receivers_) receiver.asked = false;
    if (claim->touch.hasPressed()) rule_.press(claim->touch.serial(), claim->touch.isStep(), around);
    // If the touch has opened a page, it was cancelled during the loop above. Receivers that were added to `holders`
    // after that don't know it yet.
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
    claim->touch.moveTo(location);
    if (claim->touch.hasMoved()) {
        rule_.forget(claim->touch.serial());
    } else {
        // A cancelled touch counts as a tap, too: what it pressed may have opened a page, which cancels all touches.
        rule_.end(claim->touch.serial());
        if (!claim->touch.isMeant()) event = &TouchDelegate::onTouchCancelled;
    }
    pass(id, location, event);
    // An earlier call may still be passing on this touch; with an empty list, it stops. The finger's next touch may
    // have begun already: then `claims_` has that one under the same id, and must keep it.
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
        // `removeDelegate` only updates the touches in `claims_`. A touch that was cancelled while it began isn't there
        // any more, so this also checks that the receiver is still registered.
        if (!std::ranges::count(claim.holders, holder) || !find(holder)) continue;
        const Ref<Object> keeper(holder->touchNode());
        (holder->*event)(claim.touch);
    }
    current_ = outer;
}

}  // namespace engine
