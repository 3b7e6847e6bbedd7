#pragma once

#include "engine/base/Object.h"
#include "engine/input/TapRule.h"
#include "engine/input/Touch.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Node;

/// What a node needs to take touches; `Node::touchDelegate` returns it.
class TouchDelegate {
public:
    virtual ~TouchDelegate() = default;
    /// Whether the node can be touched at this point of the window. What is drawn behind it can't be touched there.
    virtual bool coversPoint(Point location) = 0;
    /// Returns whether the node takes the touch. Then it also gets the moves and the end of that touch.
    virtual bool onTouchBegan(Touch& touch) = 0;
    virtual void onTouchMoved(Touch&) {}
    virtual void onTouchEnded(Touch&) {}
    /// The touch has ended, but isn't a tap, for example because a page has opened under the finger. The receiver only
    /// drops what it has kept for the touch.
    virtual void onTouchCancelled(Touch&) {}
    /// Whether others get the touches, too: those inside this node and those behind it. A list returns true, because it
    /// scrolls even if the finger came down on a button.
    virtual bool sharesTouches() const { return false; }
    /// Whether the node follows only one finger at a time. Another finger gets hold of it only once the first one
    /// rests.
    virtual bool followsOneFinger() const { return false; }
    /// A name for what a press pays for, or decides for good; see TapRule. Empty if the press is free.
    virtual std::string price() const { return {}; }
    /// Whether the node has just begun to show something else at this point. Then a tap there is ignored, because the
    /// player meant the earlier content.
    virtual bool hasJustChanged(Point /*location*/) const { return false; }
    /// For a page or popup: a text that differs from others of the same class, such as the question that it asks. When
    /// the subject changes, all prices on the page count as new to the player.
    virtual std::string subject() const { return {}; }
};

/// Gives each new touch to the frontmost node under the finger. If that node doesn't take it, the node that it stands
/// on is asked, and so on. The lists around the finger get the touch in any case.
class TouchDispatcher {
public:
    /// Forgets all touches.
    void reset();
    /// While the dispatcher is disabled, it ignores new touches. The director disables it during a fade, until the new
    /// scene is bright enough to be read.
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }
    /// Whether a tap that begins at this point now may press something; see TapRule.
    bool takesTap(Point location) { return enabled_ && isMeant(location, priceAt(location)); }
    /// The places of all taps in the last second that pressed nothing.
    std::vector<Point> placesTappedInVain() const { return rule_.placesInVain(); }
    /// Whether something in front of the node takes the touches at this point.
    bool isCovered(const Node* node, Point location) const;

    void passTime(float elapsed);

    /// Cancels the touches of all fingers. Called when a page opens or closes, and when the scene changes. Otherwise, a
    /// finger could still press something on the old page.
    void cancelTouches();
    /// The touch whose receivers are being called now, or null. Whatever happens during these calls is caused by this
    /// touch.
    const Touch* getCurrent() const { return current_; }

    // --- Fingers that only rest on the screen, such as those of the hand that holds the phone.
    /// Whether the touch has stayed where it came down, for half a second at least.
    bool hasSettled(unsigned serial) const;
    /// For receivers that follow one finger at a time: whether to follow the touch `next` from now on, instead of the
    /// touch `serial`. True if the old finger only rests on the screen. False if both touches are so close together
    /// that they come from one thumb.
    bool givesWay(unsigned serial, const Touch& next) const;

    // --- Called by the window or a script for each finger.
    void touchBegan(int id, Point location);
    void touchMoved(int id, Point location);
    void touchEnded(int id, Point location);
    void touchCancelled(int id, Point location);

private:
    struct Claim {
        Touch touch;
        std::vector<Ref<Node>> holders;
        float seconds = 0;  ///< how many seconds ago the touch began
    };
    using Event = void (TouchDelegate::*)(Touch&);

    void pass(int id, Point location, Event event);
    void tell(Claim& claim, Event event);
    void finish(int id, Point location, Event event);
    const Claim* findClaim(unsigned serial) const;
    bool isBroadThumb(Point location) const;
    bool isBusy(const Ref<Node>& node, const Touch& next);
    TapRule::Price priceAt(Point location) const;
    TapRule::Prices pricesAround(Point location) const;
    void updateSeen(float elapsed);
    bool isMeant(Point location, const TapRule::Price& price);

    bool enabled_ = true;
    const Touch* current_ = nullptr;
    std::map<int, std::shared_ptr<Claim>> claims_;
    TapRule rule_;
};

}  // namespace engine
