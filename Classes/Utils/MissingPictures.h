#pragma once

#include "engine/base/Geometry.h"

#include <string>

/// The size to use for a picture whose file is missing. Other elements are placed relative to their background's size,
/// so with this size they keep their places and the page stays usable. Known only for background pictures; {0, 0} for
/// all others.
engine::Size sizeOfMissingPicture(const std::string& file);
