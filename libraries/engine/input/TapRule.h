#pragma once

#include "engine/base/Geometry.h"

#include <compare>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {

/// Decides whether a tap is meant for what lies under the finger, or began before the player could see that. These
/// rules hold for everything that can be pressed:
///
///   - After a press, its place takes no other tap for 0.4 s, unless the press was a step that the player can undo,
///     such as turning a page.
///   - What costs something, and has appeared where he taps, takes no tap until it has shown for 0.3 s, or for 2 s
///     while he taps on there. He taps on when his last tap, less than 0.6 s ago, pressed something else or followed
///     another one as quickly.
///   - What is free takes a tap as soon as it shows. Only a list that has just changed takes none for 0.3 s.
///   - A button that may now do something else stays disabled until 0.75 s after the last tap on it. After 3 s, further
///     taps no longer delay it.
///
/// In the first rule, a place is as large as a fingertip; for a press that would cost the same again, as the area in
/// which a thumb taps without aiming. The second rule always uses this larger area. What costs the same as his last
/// press there needn't be seen again.
///
/// The touch dispatcher owns the rule and asks it about each touch. Lists and buttons keep their waiting times by
/// themselves: lists by `TouchDelegate::hasJustChanged`, buttons by being disabled.
class TapRule {
public:
    /// What a press costs. Two prices are equal if they are the same to the player, as on two popups that ask him the
    /// same question.
    struct Price {
        std::string page;  ///< the class of the page or popup, and its `subject`
        std::string name;  ///< what the press pays for; empty if it is free
        auto operator<=>(const Price&) const = default;
    };
    /// The prices of everything that lies within a thumb's reach of a point.
    using Prices = std::vector<Price>;

    /// Whether a tap that begins now may press what lies there.
    bool isMeant(Point place, const Price& price) const;
    /// The places of all taps in the last second that pressed nothing.
    std::vector<Point> placesInVain() const;

    /// A touch has begun at this place. Until `press` is called for it, it counts as a tap that pressed nothing.
    void begin(unsigned touch, Point place, const Price& price, const Prices& around);
    /// The touch has pressed something. The player had seen the prices that were `around` it when it began. After a
    /// step that he can undo, the place takes the next tap at once.
    void press(unsigned touch, bool isStep, const Prices& around);
    /// The touch has ended, and what it pressed happens now. However long it was, it counts as a short tap.
    void end(unsigned touch);
    /// The finger has moved too far for a tap.
    void forget(unsigned touch);

    /// Called in each frame: adds its time to the prices that show where he has recently tapped. While the scene is
    /// still dim, that doesn't count around taps that pressed nothing.
    void updateSeen(float elapsed, bool isDim, const std::function<Prices(Point)>& pricesAround);

private:
    struct Tap {
        unsigned touch = 0;  ///< the touch's serial
        Point place;
        Price price;  ///< of what lay there when the touch began
        bool hasPressed = false, blocksPlace = false;
        float age = 0;
    };

    Tap* find(unsigned touch);
    /// For how many seconds the player has seen this price near this place.
    float timeSeen(Point place, const Price& price) const;
    bool isTappingOn(Point place) const;

    std::vector<Tap> taps_;  ///< of the last two seconds
    /// For how many seconds he has seen each price near his taps.
    std::map<Price, float> seen_;
};

}  // namespace engine
