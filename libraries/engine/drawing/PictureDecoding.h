#pragma once

#include "engine/drawing/Surface.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

/// Reads a picture's width and height from the beginning of its file; one kilobyte is enough. Returns std::nullopt if
/// the picture is too large, or if this kind of file doesn't have its size at the beginning.
std::optional<std::pair<int, int>> sizeFromBeginning(std::string_view picture);

/// A picture file's pixels as RGBA bytes. Null, with a log line that names it, when it can't be read. Safe from any
/// thread.
SurfacePointer decodePicture(std::string_view picture, const std::string& name);

}  // namespace engine
