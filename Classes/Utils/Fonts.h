#pragma once

#include "engine/text/Label.h"

#include <string>

// Fonts by their use.
constexpr auto kTextFont = "Arial";
constexpr auto kBoldFont = "Arial-BoldMT";
constexpr auto kTitleFont = "hkhb_font.ttf";  ///< also for buttons
constexpr auto kNumberFont = "Abadi MT Condensed Extra Bold.ttf";

/// Converts a font size to the player's screen. Font sizes in the code are for the design's screen of 640 x 960, where
/// labels usually have 40. Layout and ButtonStyle convert their sizes themselves.
int scaledFontSize(int size);

/// From now on, the label's letters shrink when its text doesn't fit into `maxSize`, but stay readable; text that still
/// doesn't fit is cut. A width or height of 0 sets no limit.
void shrinkToFit(engine::Label* label, engine::Size maxSize);

/// The box that a text needs when its lines are at most `width` long.
inline engine::Size measureText(const std::string& font, float fontSize, const std::string& text, float width) {
    return {width, engine::Label::measure(text, font, fontSize, width).height};
}
