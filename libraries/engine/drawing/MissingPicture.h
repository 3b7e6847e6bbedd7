#pragma once

#include "engine/drawing/SpriteFrame.h"

#include <functional>
#include <string>

namespace engine {

/// Makes an invisible frame in place of a frame or file that is missing. The frame needs a size, because other nodes
/// are placed by it. The size comes from the function that `setSizeOfMissing` has set. If that function doesn't know
/// the name, the frame is as large as an icon.
SpriteFrame* createMissingFrame(const std::string& name);
void setSizeOfMissing(std::function<Size(const std::string& name)> sizeOf);

}  // namespace engine
