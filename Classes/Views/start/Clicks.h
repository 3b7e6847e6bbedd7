#pragma once

#include "Utils/Sounds.h"

#include <functional>
#include <utility>

/// Lets a press be heard. Pages see to that by themselves; the screens before the game aren't pages.
inline std::function<void()> withClick(std::function<void()> action) {
    return [action = std::move(action)] {
        playEffect("audio/click.mp3");
        action();
    };
}
