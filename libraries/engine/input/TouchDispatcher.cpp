#include "engine/input/TouchDispatcher.h"

#include "engine/input/TextInput.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <ranges>

namespace engine {

namespace {
/// Seconds. A finger that rests for so long belongs to a hand that only holds the phone.
constexpr float kSecondsToSettle = 0.5f;

constexpr float kSecondsBlocked = 0.4f;
constexpr float kSecondsToSee = 0.25f, kSecondsToSeeTappingOn = 3;
/// After a longer pause, the player has had time to look, so his next tap doesn't continue the earlier ones.
constexpr float kPauseSeconds = 0.6f;
/// The touches of a double tap are shorter than this. A longer touch counts like a short tap that ends when it ends.
constexpr float kLongestTapSeconds = 0.1f;
/// A tap that is older than this has nothing to do with the next one.
constexpr float kSecondsKept = 1.4f;

/// What gets the touches on the node; null if it has left the scene, or takes no touches any more.
TouchDelegate* delegateOf(Node& node) {
    return node.isRunning() ? node.touchDelegate() : nullptr;
}

/// Appends all nodes that a touch at this point can reach, from front to back: the frontmost one there, and then those
/// that contain it. Lists cover nothing, so they come in addition.
void findReceivers(Node& node, Point location, const Node*& front, std::vector<Ref<Node>>& found) {
    if (!node.isVisible()) return;
    for (const Ref<Node>& child : std::views::reverse(node.getChildren())) {
        findReceivers(*child, location, front, found);
    }
    TouchDelegate* receiver = delegateOf(node);
    if (!receiver || (front && !front->isDescendantOf(node))) return;
    if (!node.isShownAt(location) || !receiver->coversPoint(location)) return;
    found.emplace_back(&node);
    if (!front && !receiver->sharesTouches()) front = &node;
}

std::vector<Ref<Node>> receiversAt(Point location) {
    std::vector<Ref<Node>> found;
    const Node* front = nullptr;
    if (Node* scene = Director::shared().getRunningScene()) findReceivers(*scene, location, front, found);
    return found;
}
}  // namespace

bool TouchDispatcher::isCovered(const Node* node, Point location) const {
    return std::ranges::any_of(receiversAt(location), [&](const Ref<Node>& other) {
        return !other->touchDelegate()->sharesTouches() && other->isDrawnAbove(*node);
    });
}

// --- Which taps count

/// How many seconds ago the player began to tap at this place, if he hasn't paused since.
float TouchDispatcher::secondsTappingAt(Point location) const {
    float seconds = 0;
    for (const auto& tap : claims_) {
        // A broad thumb can arrive as two touches, but it taps only once.
        if (!tap->isDown && tap->seconds < kPauseSeconds && isSameThumb(tap->touch.getStartLocation(), location))
            seconds = std::max(seconds, tap->secondsTapping);
    }
    return seconds;
}

bool TouchDispatcher::isMeant(Point location) const {
    bool costs = false;
    for (const Ref<Node>& node : receiversAt(location)) {
        if (node->touchDelegate()->hasJustChanged(location)) return false;
        costs |= node->touchDelegate()->costs();
    }
    return std::ranges::none_of(claims_, [&](const auto& tap) {
        // The second tap of a double tap must not pay again, even if it lands further away than the next button.
        const auto isSamePlace = costs ? isSameThumb : isSameFingertip;
        if (!isSamePlace(tap->touch.getStartLocation(), location)) return false;
        if (tap->touch.hasPressed() && !tap->touch.isStep() && tap->seconds < kSecondsBlocked) return true;
        if (!costs) return false;
        // A single tap that has pressed nothing doesn't count: he may have waited for the button, and tapped too early.
        const bool isOneOfSeveral = tap->touch.hasPressed() || tap->secondsTapping > tap->seconds;
        const bool isTappingOn =
            isOneOfSeveral && tap->seconds < kPauseSeconds && tap->secondsTapping >= secondsUnchanged_;
        return secondsUnchanged_ < (isTappingOn ? kSecondsToSeeTappingOn : kSecondsToSee);
    });
}

std::vector<Point> TouchDispatcher::placesTappedInVain() const {
    std::vector<Point> places;
    for (const auto& tap : claims_) {
        if (!tap->touch.hasPressed() && tap->seconds < 1) places.push_back(tap->touch.getStartLocation());
    }
    return places;
}

void TouchDispatcher::passTime(float elapsed) {
    secondsUnchanged_ += elapsed;
    for (const auto& claim : claims_) {
        claim->seconds += elapsed;
        claim->secondsTapping += elapsed;
    }
    std::erase_if(claims_, [](const auto& claim) { return !claim->isDown && claim->seconds >= kSecondsKept; });
}

// --- Fingers

std::shared_ptr<TouchDispatcher::Claim> TouchDispatcher::findClaim(int id) const {
    const auto found =
        std::ranges::find_if(claims_, [id](const auto& claim) { return claim->isDown && claim->touch.id() == id; });
    return found == claims_.end() ? nullptr : *found;
}

const TouchDispatcher::Claim* TouchDispatcher::findClaimOf(unsigned serial) const {
    const auto found = std::ranges::find_if(
        claims_, [serial](const auto& claim) { return claim->isDown && claim->touch.serial() == serial; });
    return found == claims_.end() ? nullptr : found->get();
}

bool TouchDispatcher::hasSettled(unsigned serial) const {
    const Claim* claim = findClaimOf(serial);
    return claim && claim->seconds >= kSecondsToSettle &&
           isSameFingertip(claim->touch.getLocation(), claim->touch.getStartLocation());
}

bool TouchDispatcher::givesWay(unsigned serial, const Touch& next) const {
    return hasSettled(serial) && !isSameFingertip(findClaimOf(serial)->touch.getLocation(), next.getLocation());
}

/// Whether the node follows one finger at a time, and another one has it. A finger that only rests gives it away.
bool TouchDispatcher::isBusy(const Ref<Node>& node, const Touch& next) {
    TouchDelegate* receiver = node->touchDelegate();
    if (!receiver->followsOneFinger()) return false;
    for (const auto& claim : std::vector(claims_)) {
        if (!std::ranges::count(claim->holders, node)) continue;
        if (!givesWay(claim->touch.serial(), next)) return true;
        std::erase(claim->holders, node);
        receiver->onTouchCancelled(claim->touch);
    }
    return false;
}

void TouchDispatcher::cancelTouches() {
    for (const auto& claim : std::vector(claims_)) {
        if (claim->isDown) touchCancelled(claim->touch.id(), claim->touch.getLocation());
    }
    noteChange();
}

void TouchDispatcher::touchBegan(int id, Point location) {
    touchCancelled(id, location);
    const auto claim = std::make_shared<Claim>(Claim{.touch = Touch(id, location)});
    claim->secondsTapping = secondsTappingAt(location);
    claim->touch.setMeant(isMeant(location));
    claims_.push_back(claim);
    if (!enabled_) return;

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
    // If the touch has opened a page, it was cancelled during the loop above. Receivers that were added to `holders`
    // after that don't know it yet.
    if (!claim->isDown) tell(*claim, &TouchDelegate::onTouchCancelled);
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
    const std::shared_ptr<Claim> claim = findClaim(id);
    if (!claim) return;
    claim->touch.moveTo(location);
    if (!claim->touch.isMeant() && !claim->touch.hasMoved()) event = &TouchDelegate::onTouchCancelled;
    tell(*claim, event);
    // An earlier call may still be passing on this touch; with an empty list, it stops.
    claim->holders.clear();
    claim->isDown = false;
    // A press takes effect only now, so the waiting times after it start now, however long the touch was.
    const float rest = std::max(claim->seconds - kLongestTapSeconds, 0.0f);
    claim->seconds -= rest;
    claim->secondsTapping -= rest;
    if (claim->touch.hasMoved()) std::erase(claims_, claim);
}

void TouchDispatcher::pass(int id, Point location, Event event) {
    const std::shared_ptr<Claim> claim = findClaim(id);
    if (!claim) return;
    claim->touch.moveTo(location);
    tell(*claim, event);
}

void TouchDispatcher::tell(Claim& claim, Event event) {
    for (const Ref<Node>& holder : std::vector(claim.holders)) {
        // An earlier call may have ended the touch or removed the node.
        TouchDelegate* receiver = std::ranges::count(claim.holders, holder) ? delegateOf(*holder) : nullptr;
        if (receiver) (receiver->*event)(claim.touch);
    }
}

}  // namespace engine
