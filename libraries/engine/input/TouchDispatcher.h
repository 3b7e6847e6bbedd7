#pragma once

#include "engine/base/Object.h"
#include "engine/input/Touch.h"

#include <map>
#include <memory>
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
    /// While off, new touches are ignored. The director switches it off while one scene fades into another.
    void setEnabled(bool enabled);
    /// Switches it on for what has come meanwhile. Where somebody has tapped on until now he hasn't looked yet, and
    /// gets half a second for that.
    void enableOnceSeen();
    /// Something has come by itself that any touch might answer: none counts until he has had a second to see it.
    /// Whoever taps on gets longer, though not for ever.
    void waitUntilSeen();
    /// The same for a choice that comes where he may have been tapping. Whoever has only pressed something just before
    /// waits at that place alone.
    void waitUntilChosen();
    bool isEnabled() const { return enabled_ && secondsUntilSeen_ <= 0; }

    /// For controls, while they are asked: true when a swallowing receiver that is drawn above `node` covers the point
    /// and was not asked yet, because `node` listens at a lower priority. The press belongs to what the player sees on
    /// top.
    bool isCovered(const Node* node, Point location) const;

    // --- The second half of a double tap belongs to what the first has pressed, whatever has come into its place.
    /// A touch that began or ended here has pressed the node: no other takes a press there for half a second.
    void rest(Point location, Node* pressed);
    /// The same for what has come there before his eyes: tapping on doesn't prolong it.
    void restBriefly(Point location);
    /// Something has closed where it was pressed: what lay under it hasn't been seen yet, until something opens over
    /// it.
    void uncover(Point location);
    bool wasJustUncovered(Point location) const;
    /// Somebody taps on there, at something that was made after the touch of this serial. When it wasn't there yet as
    /// the place was pressed, he may not have seen it, and the place rests on for a while.
    void tapOn(Point location, unsigned madeAfter);
    /// Somebody has touched the node's place within the last second, whatever was there; or has pressed nothing there.
    bool wasJustTapped(const Node& node, bool inVain = false) const;
    /// True while another node than this one was just pressed there.
    bool isResting(Point location, const Node* node) const;
    void passTime(float elapsed);

    /// Something has opened over all that showed: what the fingers on the screen meant is out of sight. Where one has
    /// just tapped at nothing, he gets half a second to see what has come.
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
    struct Rest {
        Point place;
        WeakRef<Object> pressed;
        float secondsLeft = 0;
        unsigned touch = Touch::latest();
        float age = 0;
    };
    struct Tap {
        Point place;
        bool hasPressed = false;
        float age = 0;
    };
    using Event = void (TouchDelegate::*)(Touch&);

    Receiver* find(const TouchDelegate* delegate);
    void sort();
    void pass(int id, Point location, Event event);
    void tell(Claim& claim, Event event);
    void finish(int id, Point location, Event event);
    const Claim* findClaim(unsigned serial) const;
    bool hasYetToLook(Point location) const;

    bool enabled_ = true;
    std::vector<Point> ignored_;  ///< where somebody has tapped on since it was switched off
    float secondsToLook_ = 0;
    float secondsUntilSeen_ = 0, longestUntilSeen_ = 0;
    const Touch* current_ = nullptr;
    unsigned arrivals_ = 0;
    /// In the order in which they are asked.
    std::vector<Receiver> receivers_;
    std::map<int, std::shared_ptr<Claim>> claims_;
    std::vector<Rest> rests_, uncovered_;
    std::vector<Tap> taps_;  ///< of the last second
};

}  // namespace engine
