#pragma once

#include "Component/Layout.h"
#include "Views/forge/ForgeChoice.h"

#include <functional>

/// Shows what the main card would gain from the work, with a bar for each value. `isAgreed` returns whether the player
/// has confirmed the work and it isn't finished; meanwhile, the bars keep their values. `choice` must outlive the page.
void addGain(const Layout& page, float left, const ForgeChoice& choice, const std::function<bool()>& isAgreed);

/// Wraps `read` for `follow`. While `isHeld` returns true, the result returns the last value again instead of a new
/// one.
template <class Held, class Read>
auto heldWhile(Held isHeld, Read read) {
    return [last = read(), isHeld = std::move(isHeld), read = std::move(read)]() mutable {
        if (!isHeld()) last = read();
        return last;
    };
}
