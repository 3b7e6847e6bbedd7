#pragma once

#include "engine/text/Label.h"

#include <string>

namespace engine {

/// How much of a text there is room for, and how large its letters can be.
struct FittedText {
    std::string text;
    float size = 0;
};

/// Letters get smaller until the text has room, a 0 in which means any, but not smaller than `smallestSize`; then it
/// ends with "…". Numbers are never cut: a line that would lose one gets smaller still.
FittedText fitText(const std::string& text, TextStyle style, Size room, float smallestSize);

}  // namespace engine
