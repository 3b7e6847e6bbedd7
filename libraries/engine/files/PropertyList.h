#pragma once

#include "engine/files/Value.h"

#include <string>
#include <string_view>

namespace engine {

/// Reads an XML property list, found through the search paths. A missing or broken file is a log line
/// with its path and a null value.
Value readPropertyList(const std::string& file);

/// The same for a text that is already in memory; `name` stands for it in the log.
Value parsePropertyList(std::string_view text, const std::string& name);

/// Writes through a temporary file, so that a reader finds the old list or the new one, never half of one.
bool writePropertyList(const std::string& path, const Value& value);

}  // namespace engine
