#pragma once

#include "engine/text/Label.h"

#include <string>

namespace engine {

/// The part of a text that fits, and the size of its letters.
struct FittedText {
    std::string text;
    float size = 0;
};

/// Fits a text into `maxSize`, in which a width or height of 0 is no limit. First its letters get smaller, down to
/// `minFontSize`. If that isn't enough, the text is cut and ends with "…". Numbers are never cut: a line that would
/// lose a number gets even smaller letters.
FittedText fitText(const std::string& text, TextStyle style, Size maxSize, float minFontSize);

}  // namespace engine
