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
    /// The touch doesn't count, for example because a page has opened under the finger. It is no tap: the receiver only
    /// drops what it has kept for the touch.
    virtual void onTouchCancelled(Touch&) {}
    /// The node that shows this receiver. It is kept alive while registered and called, and its place in the drawing
    /// order says what covers it.
    virtual Node* touchNode() = 0;
    /// Whether the receiver takes presses at this point of the window from what is drawn below it. By default, it does
    /// so within its node's size.
    virtual bool coversPoint(Point location);
    /// Whether it also gets the touches that a node inside it has claimed. A list does: it scrolls even if the finger
    /// came down on a button.
    virtual bool sharesTouchesOfDescendants() const { return false; }
    /// What a press pays for or decides for good, as TapRule needs it. Empty if the press is free.
    virtual std::string price() const { return {}; }
    /// Whether the receiver has just begun to show something else. Then a tap is ignored, because the player meant the
    /// earlier content.
    virtual bool hasJustChanged() const { return false; }
    /// For a page or popup: what tells it from others of its class, such as its question. A price on a page with
    /// another subject is new to the player.
    virtual std::string subject() const { return {}; }
};

/// Offers each new touch to the registered receivers: those with a lower priority first, and of the same priority the
/// newest first. Once a swallowing receiver has claimed the touch, only the lists that contain it are still asked.
/// Receivers may come and go during a touch; one that leaves gets no more of it. Only nodes on the stage are asked.
class TouchDispatcher {
public:
    /// Does nothing if the delegate is already registered.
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
    /// The places of all taps in the last second that pressed nothing.
    std::vector<Point> placesTappedInVain() const { return rule_.placesInVain(); }

    /// For a control that gets a touch: whether another receiver, drawn above `node`, covers the point and will be
    /// asked later. Then the press belongs to that receiver, because the player sees it on top.
    bool isCovered(const Node* node, Point location) const;

    void passTime(float elapsed);

    /// Cancels the touches of all fingers. Called when a page has opened over what they pressed.
    void cancelTouches();
    /// The touch whose receivers are being called, or null. What happens during these calls was caused by it.
    const Touch* getCurrent() const { return current_; }

    // --- Fingers that only rest on the screen, such as those of the hand that holds the phone.
    /// Whether the touch has stayed where it came down, for half a second at least.
    bool hasSettled(unsigned serial) const;
    /// For receivers that follow one finger at a time: whether to leave this touch, which only rests, for the new one.
    /// Not if both are so close together that they are one thumb.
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
        bool asked = false;  ///< whether it was asked about the touch that begins now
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
    /// Whether the receiver shows at this point, and nothing covers it there.
    bool isReachedAt(const Receiver& receiver, Point location) const;
    TapRule::Price priceAt(Point location) const;
    TapRule::Prices pricesAround(Point location) const;
    void updateSeen(float elapsed);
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
