#pragma once

#include <string>
#include <string_view>

namespace RZ {

/// Base64 in lines of 76 characters. Each full line ends with CR LF. The game doesn't use it yet, nor the two functions
/// below: the engine decodes the Base64 in its files itself (`engine/files/Packing.h`).
class ZBase64 {
public:
    static std::string Encode(std::string_view bytes);
    /// Skips line breaks, and reads unknown characters as zero bits. Returns an empty string if the count of characters
    /// isn't a multiple of 4.
    static std::string Decode(std::string_view text);
};

}  // namespace RZ

/// Packs a text with gzip and writes it as Base64; an empty text stays empty.
std::string gzipBase64Encode(const std::string& text);
/// Undoes `gzipBase64Encode`; empty when the data is broken or cut short.
std::string gunzipBase64Decode(const std::string& text);
