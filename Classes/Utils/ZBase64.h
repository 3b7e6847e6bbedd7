#pragma once

#include <string>
#include <string_view>

namespace RZ {

/// Base64 in lines of 76 characters, each full line closed by CR LF.
class ZBase64 {
public:
    static std::string Encode(std::string_view bytes);
    /// Line breaks are skipped and unknown characters count as zero bits; a text that is no whole number of
    /// groups gives nothing.
    static std::string Decode(std::string_view text);
};

}  // namespace RZ

/// Packs a text with gzip and writes it as Base64; an empty text stays empty.
std::string gzipBase64Encode(const std::string& text);
/// Undoes `gzipBase64Encode`; empty when the data is broken or cut short.
std::string gunzipBase64Decode(const std::string& text);
