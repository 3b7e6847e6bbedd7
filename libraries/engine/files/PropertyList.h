#pragma once

#include "engine/files/Value.h"

#include <string>
#include <string_view>

namespace engine {

/// Reads an XML property list, found through the search paths. If several files have this name, returns the first one
/// that is usable: the file that came with the game, for example, if its update is damaged. If none is usable, returns
/// the first one that can be read. If none can be read, returns null, and the log says why.
Value readPropertyList(const std::string& file, bool (*isUsable)(const Value& list) = nullptr);

/// Reads a property list from a text. `name` stands for the text in the log.
Value parsePropertyList(std::string_view text, const std::string& name);

/// Writes through a temporary file, so that a reader finds the old list or the new one, never half of one.
bool writePropertyList(const std::string& path, const Value& value);

}  // namespace engine
