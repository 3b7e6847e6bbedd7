#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// For packed data, and for binary data in text files.

/// The first `most` bytes of data that gzip or zlib has packed; fewer if the data end earlier, or are damaged from
/// there on.
std::string unpack(std::string_view packed, std::size_t most);

/// The bytes of a Base64 text, whose lines may have any length. Nothing if the text isn't Base64.
std::optional<std::string> decodeBase64(std::string text);

}  // namespace engine
