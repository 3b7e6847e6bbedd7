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

/// A receiver of touches. Whoever answers a begin with true gets the moves and the end of that touch.
class TouchDelegate {
public:
    virtual ~TouchDelegate() = default;
    virtual bool onTouchBegan(Touch& touch) = 0;
    virtual void onTouchMoved(Touch&) {}
    virtual void onTouchEnded(Touch&) {}
    /// The touch came to nothing, since something has opened under the finger or it left the game. It never counts as
    /// a tap; whoever keeps something for the time of a touch lets that go.
    virtual void onTouchCancelled(Touch&) {}
    /// The node behind the receiver: kept alive through its own call, and asked where it stands in the drawing order.
    virtual Node* touchNode() = 0;
    /// Whether a press on this point of the window belongs to this receiver when it is drawn above others: by default
    /// within its node's size.
    virtual bool coversPoint(Point location);
    /// Whether it also gets the touches that a node on it has claimed for itself: a list scrolls whatever the finger
    /// came down on.
    virtual bool sharesTouchesOfDescendants() const { return false; }
    /// Names what a press spends or settles for good; empty for what is free.
    virtual std::string price() const { return {}; }
    /// It shows something else since a moment ago: a tap that begins now is still meant for what stood there.
    virtual bool hasJustChanged() const { return false; }
    /// Of a page or a popup: what tells it from others of its class, to somebody who pays there.
    virtual std::string subject() const { return {}; }
};

/// Offers each new touch to the registered receivers: lower priority first, among equals the newest first.
/// A swallowing receiver that claims a touch ends the search, but for the lists it stands in. Receivers may come and go
/// during a touch; one that leaves loses its touch. Only nodes on the stage are asked.
class TouchDispatcher {
public:
    /// The first registration holds until the delegate is removed.
    void addDelegate(TouchDelegate* delegate, int priority, bool swallows);
    void removeDelegate(TouchDelegate* delegate);
    void setPriority(TouchDelegate* delegate, int priority);
    void setSwallows(TouchDelegate* delegate, bool swallows);
    void removeAll();
    /// While off, new touches are ignored. The director switches it off until the scene that fades in can be read.
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }
    /// Whether a tap that begins there now may press something.
    bool takesTap(Point location) { return enabled_ && isMeant(location, priceAt(location)); }
    /// Where somebody has tapped at nothing within the last second.
    std::vector<Point> placesTappedInVain() const { return rule_.placesInVain(); }

    /// For controls, while they are asked: true when a swallowing receiver that is drawn above `node` covers the point
    /// and was not asked yet, because `node` listens at a lower priority. The press belongs to what the player sees on
    /// top.
    bool isCovered(const Node* node, Point location) const;

    void passTime(float elapsed);

    /// Something has opened over all that showed: what the fingers on the screen meant is out of sight.
    void cancelTouches();
    /// The touch that its receivers are being told of, or null: what happens now is its doing.
    const Touch* getCurrent() const { return current_; }

    // --- A hand that holds the phone often rests on the screen.
    /// The touch has stayed about where it came down, for half a second at least.
    bool hasSettled(unsigned serial) const;
    /// For what follows one finger at a time: whether it may leave this touch for a new one that means something there.
    /// More of the same thumb doesn't count.
    bool givesWay(unsigned serial, const Touch& next) const;

    // --- Fed by the window or a script.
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
        bool asked = false;  ///< about the touch that begins now
    };
    struct Claim {
        Touch touch;
        std::vector<TouchDelegate*> holders;
        float seconds = 0;  ///< since it began
    };
    using Event = void (TouchDelegate::*)(Touch&);

    Receiver* find(const TouchDelegate* delegate);
    void sort();
    void pass(int id, Point location, Event event);
    void tell(Claim& claim, Event event);
    void finish(int id, Point location, Event event);
    const Claim* findClaim(unsigned serial) const;
    bool isBroadThumb(Point location) const;
    /// Whether a press there would be this receiver's.
    bool isReachedAt(const Receiver& receiver, Point location) const;
    TapRule::Price priceAt(Point location) const;
    TapRule::Prices pricesAround(Point location) const;
    void look(float elapsed);
    bool isMeant(Point location, const TapRule::Price& price);

    bool enabled_ = true;
    const Touch* current_ = nullptr;
    unsigned arrivals_ = 0;
    /// In the order in which they are asked.
    std::vector<Receiver> receivers_;
    std::map<int, std::shared_ptr<Claim>> claims_;
    TapRule rule_;
};

}  // namespace engine
