#pragma once

#include "engine/base/Geometry.h"

#include <compare>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {

/// Decides whether a tap is meant for what is under the finger: a button may have appeared too late for the player to
/// see it before he tapped. These rules hold for everything that can be pressed:
///
///   1. After a press, further taps at the same place are ignored for 0.4 s. This doesn't hold for a step that the
///      player can undo, such as turning a page.
///   2. If a button that costs something appears where the player is tapping, it ignores taps until he has seen it for
///      0.3 s. If he keeps tapping there, it ignores them until he has seen it for 2 s. He keeps tapping if his last
///      tap there was less than 0.6 s ago and pressed something else, or if the new tap is the third one there, each
///      less than 0.6 s after the one before.
///   3. A button that is free accepts taps as soon as it is visible. Only a list whose content has just changed ignores
///      them for 0.3 s.
///   4. A button whose action may have changed stays disabled until 0.75 s after the last tap on it. After 3 s, further
///      taps no longer delay it.
///
/// In rule 1, "the same place" is as large as a fingertip, or as a thumb's reach if both taps would pay for the same
/// thing. Rule 2 always uses a thumb's reach. It doesn't hold if the player's last tap there paid for the same
/// thing.
///
/// The touch dispatcher owns this object and asks it about each touch. The waiting times in rules 3 and 4
/// aren't implemented here: lists use `TouchDelegate::hasJustChanged`, and buttons are disabled.
class TapRule {
public:
    /// Names what a press pays for; it isn't an amount. Two popups that ask the same question have equal prices.
    struct Price {
        std::string page;  ///< the class of the page or popup, followed by its `TouchDelegate::subject`
        std::string name;  ///< what the press pays for; empty if it is free
        auto operator<=>(const Price&) const = default;
    };
    /// The prices of everything that lies within a thumb's reach of a point.
    using Prices = std::vector<Price>;

    /// Whether a tap that begins now may press what is at this place. `price` is what the press would cost.
    bool isMeant(Point place, const Price& price) const;
    /// The places of all taps in the last second that pressed nothing.
    std::vector<Point> placesInVain() const;

    /// Called when a touch begins. Until `press` is called for the touch, it counts as a tap that pressed nothing.
    /// `around` holds the prices near the touch.
    void begin(unsigned touch, Point place, const Price& price, const Prices& around);
    /// Called when the touch has pressed something. From now on, the prices in `around`, which were near the touch when
    /// it began, count as seen. `isStep`: the player can undo the press, so the next tap at this place isn't ignored.
    void press(unsigned touch, bool isStep, const Prices& around);
    /// Called when the touch has ended. A press takes effect only now, so the waiting times after it start now, however
    /// long the touch was.
    void end(unsigned touch);
    /// Called when the finger has moved too far for a tap. The touch is forgotten.
    void forget(unsigned touch);

    /// Called in each frame with the frame's time. Counts how long the player has seen the prices near his last taps.
    /// While the scene is still dim, only the time near taps that pressed something counts.
    void updateSeen(float elapsed, bool isDim, const std::function<Prices(Point)>& pricesAround);

private:
    struct Tap {
        unsigned touch = 0;  ///< the touch's serial
        Point place;
        Price price;  ///< the price of what was under the finger when the touch began
        bool hasPressed = false, blocksPlace = false;
        float age = 0;
    };

    Tap* find(unsigned touch);
    /// For how many seconds the player has seen this price near this place.
    float timeSeen(Point place, const Price& price) const;
    bool isTappingOn(Point place) const;

    std::vector<Tap> taps_;  ///< the taps of the last two seconds
    /// For how many seconds he has seen each price near his taps.
    std::map<Price, float> seen_;
};

}  // namespace engine
