#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <utility>

// These functions read what a picture file says about itself, before it is decoded. The file may come from a downloaded
// update, so it can be damaged or harmful.

namespace engine {

bool isPng(std::string_view file);
bool isTiff(std::string_view file);

/// Whether a picture of this size isn't empty, and isn't too large.
bool isValidSize(std::uint32_t width, std::uint32_t height);
/// Width and height of a PNG, a JPEG or a TIFF. Returns std::nullopt for other kinds of files, and if `isValidSize`
/// refuses the size.
std::optional<std::pair<int, int>> claimedSize(std::string_view file);
/// Whether all chunks of a PNG are there, up to the one that ends it.
bool isWholePng(std::string_view file);

}  // namespace engine
