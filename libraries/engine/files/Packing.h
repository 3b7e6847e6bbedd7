#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Functions for compressed data, and for binary data that are written as text.

/// Unpacks data that were compressed by gzip or zlib, but at most `most` bytes. Returns fewer bytes if the data end
/// earlier, or if a part of them is damaged.
std::string unpack(std::string_view packed, std::size_t most);

/// The bytes of a Base64 text, whose lines may have any length. Nothing if the text isn't Base64.
std::optional<std::string> decodeBase64(std::string text);

}  // namespace engine
