#pragma once

#include "engine/files/Value.h"

#include <string>
#include <string_view>

namespace engine {

/// Reads an XML property list, found through the search paths. One that can't be read, or isn't usable, gives way to
/// the next of its name, as an updated file to the one that came with the game. When none can be read, the log says
/// why, and the value is null.
Value readPropertyList(const std::string& file, bool (*isUsable)(const Value& list) = nullptr);

/// The same for a text that is already in memory; `name` stands for it in the log.
Value parsePropertyList(std::string_view text, const std::string& name);

/// Writes through a temporary file, so that a reader finds the old list or the new one, never half of one.
bool writePropertyList(const std::string& path, const Value& value);

}  // namespace engine
