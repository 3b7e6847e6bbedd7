#pragma once

#include "Component/Layout.h"
#include "Views/forge/ForgeChoice.h"

#include <functional>

/// Shows what the main card would gain from the work, in a bar for each value. While `isAgreed`, the bars keep their
/// last values. `choice` must outlive the page.
void addGain(const Layout& page, float left, const ForgeChoice& choice, const std::function<bool()>& isAgreed);

/// Wraps a function for `follow`: while `isHeld`, the result keeps returning the last value.
template <class Held, class Read>
auto heldWhile(Held isHeld, Read read) {
    return [last = read(), isHeld = std::move(isHeld), read = std::move(read)]() mutable {
        if (!isHeld()) last = read();
        return last;
    };
}
