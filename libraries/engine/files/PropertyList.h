#pragma once

#include "engine/files/Value.h"

#include <string>
#include <string_view>

namespace engine {

/// Reads an XML property list, found through the search paths. If a file can't be read or isn't usable, tries the next
/// file with this name: after an updated file, for example, the one that came with the game. If no file is usable,
/// returns the first one that can be read. If none can be read, returns null, and the log says why.
Value readPropertyList(const std::string& file, bool (*isUsable)(const Value& list) = nullptr);

/// Reads a property list from a text. `name` stands for the text in the log.
Value parsePropertyList(std::string_view text, const std::string& name);

/// Writes through a temporary file, so that a reader finds the old list or the new one, never half of one.
bool writePropertyList(const std::string& path, const Value& value);

}  // namespace engine
