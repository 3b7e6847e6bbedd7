#pragma once

#include "engine/base/Geometry.h"

#include <string>

/// The size that a missing picture would have, so that the things on it keep their places and the page stays usable.
/// Known only for pictures on which other things stand; {0, 0} for all others.
engine::Size sizeOfMissingPicture(const std::string& file);
