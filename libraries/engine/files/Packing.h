#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// How files hold what is too large, or isn't fit, for them as it is.

/// The first `most` bytes of what gzip or zlib has packed; fewer where it ends earlier, or is damaged from there on.
std::string unpack(std::string_view packed, std::size_t most);

/// Nothing unless the text is Base64, in lines of any length.
std::optional<std::string> decodeBase64(std::string text);

}  // namespace engine
