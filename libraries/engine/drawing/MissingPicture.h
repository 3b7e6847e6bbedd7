#pragma once

#include "engine/drawing/SpriteFrame.h"

#include <functional>
#include <string>

namespace engine {

/// Makes an invisible frame for a missing frame or file. It has a size, since other nodes are placed by it: that of an
/// icon, unless the function that `setSizeOfMissing` was given knows a better one.
SpriteFrame* createMissingFrame(const std::string& name);
void setSizeOfMissing(std::function<Size(const std::string& name)> sizeOf);

}  // namespace engine
