#pragma once

#include "engine/text/Label.h"

#include <string>

// Letters by their role.
constexpr auto kTextFont = "Arial";
constexpr auto kBoldFont = "Arial-BoldMT";
constexpr auto kTitleFont = "hkhb_font.ttf";  ///< and buttons
constexpr auto kNumberFont = "Abadi MT Condensed Extra Bold.ttf";

/// Sizes of letters are those on the art's own screen; 40 is the usual one of labels. This gives them on the player's
/// screen. Layout and ButtonStyle scale them by themselves.
int scaledFontSize(int size);

/// Keeps the label within that room, a 0 in which means any, whatever its text becomes: with smaller letters, as long
/// as one can read them.
void keepReadable(engine::Label* label, engine::Size room);

/// The box that a text needs when its lines are at most `width` long.
inline engine::Size measureText(const std::string& font, float fontSize, const std::string& text, float width) {
    return {width, engine::Label::measure(text, font, fontSize, width).height};
}
