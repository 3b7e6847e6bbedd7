#pragma once

#include "engine/base/Geometry.h"

#include <compare>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {

/// Tells the taps that somebody means from those whose finger was on its way before he could see what lies there now.
/// For whatever can be pressed, this holds:
///
///     A place takes one tap in 0.4 s, but each step that can be taken back. What costs something, and has come where
///     he taps, must be seen first: for 0.3 s, or for 2 s by whoever taps on without a pause. A button that comes to do
///     something else opens 0.75 s after his last tap at it.
///
/// A place is as large as a fingertip or, for what costs the same again, as the way of a thumb that taps twice. A pause
/// takes 0.6 s, and one tap in vain isn't tapping on. What is free may be pressed as soon as it shows, and who buys the
/// same again has seen it. The touch dispatcher owns the rule, and asks it once for each touch. It looks by itself at
/// what lies where somebody has tapped: so it holds whatever has brought that. The last sentence is for buttons to
/// keep.
class TapRule {
public:
    /// What a press would cost: the same for as long as it is the same to the player, also on another popup that asks
    /// him the same.
    struct Price {
        std::string page;  ///< what kind it stands on
        std::string name;  ///< empty for what is free
        auto operator<=>(const Price&) const = default;
    };
    /// Of all that lies where an idle thumb may land next.
    using Prices = std::vector<Price>;

    /// Whether a tap that begins now is meant for what lies there.
    bool isMeant(Point place, const Price& price) const;
    /// Where somebody has tapped at nothing within the last second.
    std::vector<Point> placesInVain() const;

    /// A touch has begun on something, and will have pressed nothing unless that is said.
    void begin(unsigned touch, Point place, const Price& price, const Prices& around);
    /// It has: what lay around there as it began, he has seen. After a step, the place takes the next tap at once.
    void press(unsigned touch, bool isStep, const Prices& around);
    /// What it has pressed happens now, after it was held for a while.
    void end(unsigned touch);
    /// It was no tap.
    void forget(unsigned touch);

    /// Looks what lies now where somebody has tapped. While it is dim, whoever taps on in vain doesn't read it.
    void look(float elapsed, bool isDim, const std::function<Prices(Point)>& pricesAround);

private:
    struct Tap {
        unsigned touch = 0;  ///< its serial
        Point place;
        Price price;  ///< of what lay there as it began
        bool hasPressed = false, takesPlace = false;
        float age = 0;
    };

    Tap* find(unsigned touch);
    /// How long what lies there has been in his sight.
    float timeSeen(Point place, const Price& price) const;
    bool tapsOn(Point place) const;

    std::vector<Tap> taps_;  ///< of the last two seconds
    /// How long he has seen what lies where he has tapped.
    std::map<Price, float> seen_;
};

}  // namespace engine
