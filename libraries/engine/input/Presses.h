#pragma once

#include "engine/input/Touch.h"

#include <algorithm>
#include <map>
#include <optional>

namespace engine {

/// Remembers which of several things, such as the cells of a list, each finger has pressed. A broad thumb that the
/// screen reports as two fingers presses a thing only once.
template <class Thing>
class Presses {
public:
    /// False when another finger has pressed the thing already.
    bool begin(const Touch& touch, const Thing& thing) {
        return !contains(thing) && things_.emplace(touch.serial(), thing).second;
    }
    /// Forgets the finger's press, and returns what it had pressed, if anything.
    std::optional<Thing> end(const Touch& touch) {
        const auto ended = things_.extract(touch.serial());
        return ended ? std::optional(ended.mapped()) : std::nullopt;
    }
    bool contains(const Thing& thing) const {
        return std::ranges::any_of(things_, [&](const auto& press) { return press.second == thing; });
    }
    /// The pressed things, by the serials of their touches.
    const std::map<unsigned, Thing>& all() const { return things_; }
    void clear() { things_.clear(); }

private:
    std::map<unsigned, Thing> things_;
};

}  // namespace engine
