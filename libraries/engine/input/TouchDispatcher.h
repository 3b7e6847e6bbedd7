#pragma once

#include "engine/base/Object.h"
#include "engine/input/Touch.h"

#include <memory>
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
    /// Whether a press spends something or can't be undone. Then the player must have had time to see the node.
    virtual bool costs() const { return false; }
    /// Whether the node has just begun to show something else at this point. Then a tap there is ignored, because the
    /// player meant the earlier content.
    virtual bool hasJustChanged(Point /*location*/) const { return false; }
};

/// Gives each new touch to the frontmost node under the finger. If that node doesn't take it, the node that it stands
/// on is asked, and so on. The lists around the finger get the touch in any case.
///
/// Something may appear under the player's finger too late for him to see it before he taps. So two kinds of taps are
/// ignored:
///
///   1. After a press, further taps at the same place, for 0.4 s. This doesn't hold for a step that the player can
///      undo, such as turning a page.
///   2. After a change of the screen, taps on what costs something, if the player has tapped at this place before. They
///      are ignored for a quarter of a second, and if he keeps tapping without a pause of 0.6 s, for 3 s.
///
/// The screen changes when a page or a popup opens or closes, and when a button that costs something gets another
/// title. Call `noteChange` when something else comes under the player's finger.
class TouchDispatcher {
public:
    /// Forgets all touches.
    void reset() { claims_.clear(); }
    /// While the dispatcher is disabled, it ignores new touches. The director disables it during a fade, until the new
    /// scene is bright enough to be read.
    void setEnabled(bool enabled) {
        enabled_ = enabled;
        noteChange();
    }
    bool isEnabled() const { return enabled_; }
    /// Whether a tap that begins at this point now may press something.
    bool takesTap(Point location) const { return enabled_ && isMeant(location); }
    /// The places of all taps in the last second that pressed nothing.
    std::vector<Point> placesTappedInVain() const;
    /// Whether something in front of the node takes the touches at this point.
    bool isCovered(const Node* node, Point location) const;

    void passTime(float elapsed);

    /// The player must now have time to see the screen before he can pay for something; see above.
    void noteChange() { secondsUnchanged_ = 0; }
    /// Cancels the touches of all fingers. Called when a page opens or closes, and when the scene changes. Otherwise, a
    /// finger could still press something on the old page.
    void cancelTouches();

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
        std::vector<Ref<Node>> holders = {};
        bool isDown = true;
        float seconds = 0;         ///< how many seconds ago the touch began
        float secondsTapping = 0;  ///< the same for the first of several taps at this place without a pause
    };
    using Event = void (TouchDelegate::*)(Touch&);

    void pass(int id, Point location, Event event);
    void tell(Claim& claim, Event event);
    void finish(int id, Point location, Event event);
    std::shared_ptr<Claim> findClaim(int id) const;
    const Claim* findClaimOf(unsigned serial) const;
    bool isBusy(const Ref<Node>& node, const Touch& next);
    float secondsTappingAt(Point location) const;
    bool isMeant(Point location) const;

    bool enabled_ = true;
    /// The touches of all fingers that are down, and the last taps.
    std::vector<std::shared_ptr<Claim>> claims_;
    float secondsUnchanged_ = 0;  ///< since the screen has last changed
};

}  // namespace engine
