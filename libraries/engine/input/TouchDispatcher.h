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

/// A receiver of touches. If `onTouchBegan` returns true, it also gets the moves and the end of that touch.
class TouchDelegate {
public:
    virtual ~TouchDelegate() = default;
    virtual bool onTouchBegan(Touch& touch) = 0;
    virtual void onTouchMoved(Touch&) {}
    virtual void onTouchEnded(Touch&) {}
    /// The touch has ended, but isn't a tap, for example because a page has opened under the finger. The receiver only
    /// drops what it has kept for the touch.
    virtual void onTouchCancelled(Touch&) {}
    /// The node that the player sees as this receiver. It is kept alive while it is registered. What is drawn in front
    /// of it covers the receiver.
    virtual Node* touchNode() = 0;
    /// Whether the receiver covers this point of the window, so that nothing behind it can be pressed there. By
    /// default, it covers the rectangle of its node.
    virtual bool coversPoint(Point location);
    /// Whether the receiver also gets the touches that a node inside it has claimed. A list returns true, because it
    /// scrolls even if the finger came down on a button.
    virtual bool sharesTouchesOfDescendants() const { return false; }
    /// A name for what a press pays for, or decides for good; see TapRule. Empty if the press is free.
    virtual std::string price() const { return {}; }
    /// Whether the receiver has just begun to show something else. Then a tap is ignored, because the player meant the
    /// earlier content.
    virtual bool hasJustChanged() const { return false; }
    /// For a page or popup: a text that differs from others of the same class, such as the question that it asks. When
    /// the subject changes, all prices on the page count as new to the player.
    virtual std::string subject() const { return {}; }
};

/// Offers each new touch to the registered receivers. Those with the lowest priority value come first, and among equal
/// values the newest one. Once a swallowing receiver has claimed the touch, only the lists around that receiver are
/// still asked. Receivers can be added and removed during a touch; a removed receiver gets no more calls. A receiver
/// whose node isn't in the running scene is skipped.
class TouchDispatcher {
public:
    /// Does nothing if the delegate is already registered.
    void addDelegate(TouchDelegate* delegate, int priority, bool swallows);
    void removeDelegate(TouchDelegate* delegate);
    void setPriority(TouchDelegate* delegate, int priority);
    void setSwallows(TouchDelegate* delegate, bool swallows);
    void removeAll();
    /// While the dispatcher is disabled, it ignores new touches. The director disables it during a fade, until the new
    /// scene is bright enough to be read.
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }
    /// Whether a tap that begins at this point now may press something; see TapRule.
    bool takesTap(Point location) { return enabled_ && isMeant(location, priceAt(location)); }
    /// The places of all taps in the last second that pressed nothing.
    std::vector<Point> placesTappedInVain() const { return rule_.placesInVain(); }

    /// Whether another swallowing receiver that is drawn in front of `node` covers the point, and hasn't been asked
    /// about the touch yet. Then a control doesn't take the press, because the player means the receiver in front.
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
    struct Receiver {
        TouchDelegate* delegate = nullptr;
        int priority = 0;
        bool swallows = false;
        unsigned arrival = 0;
        /// The node stays alive while it is registered.
        Ref<Object> keeper;
        bool asked = false;  ///< whether it was asked about the touch that begins now
    };
    struct Claim {
        Touch touch;
        std::vector<TouchDelegate*> holders;
        float seconds = 0;  ///< how many seconds ago the touch began
    };
    using Event = void (TouchDelegate::*)(Touch&);

    Receiver* find(const TouchDelegate* delegate);
    void sort();
    void pass(int id, Point location, Event event);
    void tell(Claim& claim, Event event);
    void finish(int id, Point location, Event event);
    const Claim* findClaim(unsigned serial) const;
    bool isBroadThumb(Point location) const;
    /// Whether the receiver shows at this point, and nothing covers it there.
    bool isReachedAt(const Receiver& receiver, Point location) const;
    TapRule::Price priceAt(Point location) const;
    TapRule::Prices pricesAround(Point location) const;
    void updateSeen(float elapsed);
    bool isMeant(Point location, const TapRule::Price& price);

    bool enabled_ = true;
    const Touch* current_ = nullptr;
    unsigned arrivals_ = 0;
    /// Sorted in the sequence in which they are asked about a touch.
    std::vector<Receiver> receivers_;
    std::map<int, std::shared_ptr<Claim>> claims_;
    TapRule rule_;
};

}  // namespace engine
