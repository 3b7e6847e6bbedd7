#pragma once

#include "engine/input/Touch.h"

#include <algorithm>
#include <map>
#include <optional>

namespace engine {

/// What the fingers have pressed of things that lie side by side, such as the cells of a list: each finger keeps its
/// own. A broad thumb, which is seen as two contacts, presses a thing once.
template <class Thing>
class Presses {
public:
    /// False when another finger has pressed the thing already.
    bool begin(const Touch& touch, const Thing& thing) {
        return !contains(thing) && things_.emplace(touch.serial(), thing).second;
    }
    /// Gives what the finger had pressed, if anything.
    std::optional<Thing> end(const Touch& touch) {
        const auto ended = things_.extract(touch.serial());
        return ended ? std::optional(ended.mapped()) : std::nullopt;
    }
    bool contains(const Thing& thing) const {
        return std::ranges::any_of(things_, [&](const auto& press) { return press.second == thing; });
    }
    /// By the touches' serials.
    const std::map<unsigned, Thing>& all() const { return things_; }
    void clear() { things_.clear(); }

private:
    std::map<unsigned, Thing> things_;
};

}  // namespace engine
