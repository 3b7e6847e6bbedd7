#pragma once

#include "engine/drawing/SpriteFrame.h"

#include <functional>
#include <string>

namespace engine {

/// Stands in for a frame or a file that is missing. It shows nothing, but has a size, since others are placed and
/// measured by it: that of an icon, unless the game knows a better one.
SpriteFrame* createMissingFrame(const std::string& name);
void setSizeOfMissing(std::function<Size(const std::string& name)> sizeOf);

}  // namespace engine
