#pragma once

#include "engine/base/Geometry.h"

#include <string>

constexpr engine::Color rgbColor(std::uint8_t red, std::uint8_t green, std::uint8_t blue) {
    return {red, green, blue};
}

/// For texts that the player must not overlook.
constexpr engine::Color kWarningRed{255, 0, 0};

/// For amounts that stand out in a text.
constexpr engine::Color getGoldColor() {
    return {255, 229, 123};
}

/// Reads "{red,green,blue}" or a colour's name such as "ccORANGE"; white for anything else.
engine::Color parseColor(const std::string& text);
