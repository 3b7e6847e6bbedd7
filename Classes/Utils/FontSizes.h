#pragma once

#include "engine/text/Label.h"

#include <string>

/// Sizes of fonts, scaled like the art; 40 is the usual one of labels.
int scaledFontSize(int size);

inline int fontSize18() {
    return scaledFontSize(18);
}
inline int fontSize25() {
    return scaledFontSize(25);
}
inline int fontSize30() {
    return scaledFontSize(30);
}
inline int fontSize36() {
    return scaledFontSize(36);
}
inline int fontSize40() {
    return scaledFontSize(40);
}
inline int fontSize46() {
    return scaledFontSize(46);
}

/// The box that a text needs when its lines are at most `width` long.
inline engine::Size measureText(const std::string& font, float fontSize, const std::string& text, float width) {
    return {width, engine::Label::measure(text, font, fontSize, width).height};
}
