#pragma once

#include "Component/Layout.h"
#include "Views/forge/ForgeChoice.h"

#include <functional>

/// Shows what the main card would gain from the work, a bar for each value; as it was while `isAgreed`. The choice has
/// to outlive the page.
void addGain(const Layout& page, float left, const ForgeChoice& choice, const std::function<bool()>& isAgreed);

/// For `follow`: keeps to what `read` said last for as long as `isHeld`.
template <class Held, class Read>
auto heldWhile(Held isHeld, Read read) {
    return [last = read(), isHeld = std::move(isHeld), read = std::move(read)]() mutable {
        if (!isHeld()) last = read();
        return last;
    };
}
