#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <utility>

// The data that a picture file gives about itself before it is decoded. Such files also come with updates, so these
// data may be wrong or harmful.

namespace engine {

bool isPng(std::string_view file);
bool isTiff(std::string_view file);

/// Whether a picture has pixels, and not too many.
bool isValidSize(std::uint32_t width, std::uint32_t height);
/// Width and height of a PNG, a JPEG or a TIFF. Nothing for other kinds, and when the size isn't sound.
std::optional<std::pair<int, int>> claimedSize(std::string_view file);
/// Whether all chunks of a PNG are there, up to the one that ends it.
bool isWholePng(std::string_view file);

}  // namespace engine
