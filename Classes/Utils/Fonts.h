#pragma once

#include "engine/text/Label.h"

#include <string>

// The fonts, named after their use.
constexpr auto kTextFont = "Arial";
constexpr auto kBoldFont = "Arial-BoldMT";
constexpr auto kTitleFont = "hkhb_font.ttf";  ///< also for buttons
constexpr auto kNumberFont = "Abadi MT Condensed Extra Bold.ttf";

/// Scales a font size to the player's screen. The sizes in the code are meant for a screen of 640 x 960, where most
/// texts have size 25 or 30. Don't use this for sizes in Layout and ButtonStyle, which scale them themselves.
int scaledFontSize(int size);

/// Limits the size of the label, for its current text and all later ones. If a text doesn't fit into `maxSize`, its
/// letters get smaller, but stay readable. If it still doesn't fit, its end is cut off. A width or height of 0 means no
/// limit.
void shrinkToFit(engine::Label* label, engine::Size maxSize);

/// The box that a text needs when its lines are at most `width` long.
inline engine::Size measureText(const std::string& font, float fontSize, const std::string& text, float width) {
    return {width, engine::Label::measure(text, font, fontSize, width).height};
}
