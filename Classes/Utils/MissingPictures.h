#pragma once

#include "engine/base/Geometry.h"

#include <string>

/// How large a missing picture would be, so that its page can be used without it. Nothing for those on which nothing
/// else stands.
engine::Size sizeOfMissingPicture(const std::string& file);
