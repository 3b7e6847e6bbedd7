#pragma once

#include "engine/text/Fonts.h"

#include <vector>

namespace host {

/// The computer's fonts, for `engine::Fonts::setInstalled`. Those that suit a Chinese reader best come first.
const std::vector<engine::FontFace>& installedFonts();

}  // namespace host
