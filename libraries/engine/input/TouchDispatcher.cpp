#include "engine/input/TouchDispatcher.h"

#include "engine/input/TextInput.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <typeinfo>

namespace engine {

namespace {
/// Seconds. A finger that rests for so long belongs to a hand that only holds the phone.
constexpr float kSecondsToSettle = 0.5f;

/// What gets the touches on the node; null if it has left the scene, or takes no touches any more.
TouchDelegate* delegateOf(Node& node) {
    return node.isRunning() ? node.touchDelegate() : nullptr;
}

/// Appends all visible nodes that take touches, from front to back, and children before their parents.
void findReceivers(Node& node, std::vector<Ref<Node>>& found) {
    if (!node.isVisible()) return;
    for (const Ref<Node>& child : std::views::reverse(node.getChildren())) findReceivers(*child, found);
    if (delegateOf(node)) found.emplace_back(&node);
}

std::vector<Ref<Node>> allReceivers() {
    std::vector<Ref<Node>> found;
    if (Node* scene = Director::shared().getRunningScene()) findReceivers(*scene, found);
    return found;
}

/// The nodes that a touch at this point can reach: the frontmost one there, and then those that contain it. Lists cover
/// nothing, so they come in addition.
std::vector<Ref<Node>> receiversAt(Point location, const std::vector<Ref<Node>>& receivers = allReceivers()) {
    std::vector<Ref<Node>> reached;
    const Node* front = nullptr;
    for (const Ref<Node>& node : receivers) {
        if (front && !front->isDescendantOf(*node)) continue;
        if (!node->isShownAt(location) || !node->touchDelegate()->coversPoint(location)) continue;
        reached.push_back(node);
        if (!front && !node->touchDelegate()->sharesTouches()) front = node.get();
    }
    return reached;
}

/// The class and the subject of the popup or page that the node stands on.
std::string pageOf(const Node& node) {
    for (const Node* parent = node.getParent(); parent; parent = parent->getParent()) {
        const auto* layer = dynamic_cast<const Layer*>(parent);
        if (layer && layer->isTouchEnabled() && !layer->sharesTouches()) {
            return typeid(*layer).name() + layer->subject();
        }
    }
    return {};
}
}  // namespace

void TouchDispatcher::reset() {
    claims_.clear();
    rule_ = {};
}

bool TouchDispatcher::isCovered(const Node* node, Point location) const {
    return std::ranges::any_of(receiversAt(location), [&](const Ref<Node>& other) {
        return !other->touchDelegate()->sharesTouches() && other->isDrawnAbove(*node);
    });
}

TapRule::Price TouchDispatcher::priceAt(Point location) const {
    for (const Ref<Node>& node : receiversAt(location)) {
        const std::string price = node->touchDelegate()->price();
        if (!price.empty()) return {pageOf(*node), price};
    }
    return {};
}

TapRule::Prices TouchDispatcher::pricesAround(Point location) const {
    // During a fade, none of the buttons can be pressed. So there are no prices.
    if (!enabled_) return {};
    TapRule::Prices prices;
    const std::vector<Point> points = pointsOfThumb(location);
    const std::vector<Ref<Node>> receivers = allReceivers();
    for (const Ref<Node>& node : receivers) {
        const std::string price = node->touchDelegate()->price();
        if (price.empty()) continue;
        const auto isReached = [&](Point point) {
            return node->touchDelegate()->coversPoint(point) && std::ranges::count(receiversAt(point, receivers), node);
        };
        if (std::ranges::any_of(points, isReached)) prices.push_back({pageOf(*node), price});
    }
    return prices;
}

void TouchDispatcher::updateSeen(float elapsed) {
    rule_.updateSeen(elapsed, Director::shared().isVeiled(), [this](Point place) { return pricesAround(place); });
}

bool TouchDispatcher::isMeant(Point location, const TapRule::Price& price) {
    // New buttons may have appeared since the last frame.
    updateSeen(0);
    const auto isNewThere = [&](const Ref<Node>& node) { return node->touchDelegate()->hasJustChanged(location); };
    return rule_.isMeant(location, price) && std::ranges::none_of(receiversAt(location), isNewThere);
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

/// Whether the node follows one finger at a time, and another one has it. A finger that only rests gives it away.
bool TouchDispatcher::isBusy(const Ref<Node>& node, const Touch& next) {
    TouchDelegate* receiver = node->touchDelegate();
    if (!receiver->followsOneFinger()) return false;
    for (const auto& [id, claim] : std::map(claims_)) {
        if (!std::ranges::count(claim->holders, node)) continue;
        if (!givesWay(claim->touch.serial(), next)) return true;
        std::erase(claim->holders, node);
        receiver->onTouchCancelled(claim->touch);
    }
    return false;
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
    TextInput::shared().touchBegan(claim->touch);
    bool isTaken = false;
    for (const Ref<Node>& node : receiversAt(location)) {
        // An earlier call may have removed the node.
        TouchDelegate* receiver = delegateOf(*node);
        if (!receiver || (isTaken && !receiver->sharesTouches()) || isBusy(node, claim->touch)) continue;
        if (!receiver->onTouchBegan(claim->touch)) continue;
        // The touch has made the node leave the scene, for example a popup that any touch closes. That counts as a
        // press.
        if (!node->isRunning()) claim->touch.tryPress();
        claim->holders.push_back(node);
        isTaken |= !receiver->sharesTouches();
    }
    current_ = outer;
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
    for (const Ref<Node>& holder : std::vector(claim.holders)) {
        // An earlier call may have ended the touch or removed the node.
        TouchDelegate* receiver = std::ranges::count(claim.holders, holder) ? delegateOf(*holder) : nullptr;
        if (receiver) (receiver->*event)(claim.touch);
    }
    current_ = outer;
}

}  // namespace engine
