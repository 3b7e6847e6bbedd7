#pragma once

#include "engine/drawing/Surface.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

/// A picture's width and height, for which its first kilobyte is enough. Nothing for a kind of file whose beginning
/// doesn't tell them, and for a picture that is too large.
std::optional<std::pair<int, int>> sizeFromBeginning(std::string_view picture);

/// A picture file's pixels as RGBA bytes. Null, with a log line that names it, when it can't be read. Safe from any
/// thread.
SurfacePointer decodePicture(std::string_view picture, const std::string& name);

}  // namespace engine
