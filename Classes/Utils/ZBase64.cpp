#include "Utils/ZBase64.h"

#include <openssl/evp.h>
#include <zlib.h>

namespace RZ {

std::string ZBase64::Encode(std::string_view bytes) {
    constexpr std::size_t kBytesInLine = 57;
    std::string text;
    while (!bytes.empty()) {
        const std::string_view line = bytes.substr(0, kBytesInLine);
        unsigned char characters[kBytesInLine / 3 * 4 + 1];
        const int length = EVP_EncodeBlock(characters, reinterpret_cast<const unsigned char*>(line.data()),
                                           static_cast<int>(line.size()));
        text.append(reinterpret_cast<const char*>(characters), static_cast<std::size_t>(length));
        if (line.size() == kBytesInLine) text += "\r\n";
        bytes.remove_prefix(line.size());
    }
    return text;
}

std::string ZBase64::Decode(std::string_view text) {
    constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string characters(text);
    std::erase_if(characters, [](char c) { return c == '\r' || c == '\n'; });
    if (characters.size() % 4 != 0) return {};

    std::string bytes;
    for (std::size_t group = 0; group < characters.size(); group += 4) {
        unsigned bits = 0;
        for (std::size_t i = group; i < group + 4; ++i) {
            const std::size_t value = kAlphabet.find(characters[i]);
            bits = bits << 6 | (value == std::string_view::npos ? 0 : static_cast<unsigned>(value));
        }
        bytes += static_cast<char>(bits >> 16);
        if (characters[group + 2] == '=') break;
        bytes += static_cast<char>(bits >> 8);
        if (characters[group + 3] == '=') break;
        bytes += static_cast<char>(bits);
    }
    return bytes;
}

}  // namespace RZ

namespace {

constexpr int kLargestWindow = 15;
constexpr int kGzipHeader = 16;  ///< added to the window size, so that zlib writes a gzip header
constexpr int kAnyHeader = 32;   ///< added to the window size, so that zlib accepts both zlib and gzip headers

/// Compresses or decompresses the whole input with `step`, which is deflate or inflate. Returns an empty string if the
/// compressed data doesn't end properly.
std::string runStream(z_stream& stream, const std::string& input, int (*step)(z_stream*, int)) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
    stream.avail_in = static_cast<uInt>(input.size());
    std::string output;
    int result = Z_OK;
    while (result == Z_OK) {
        char block[16384];
        stream.next_out = reinterpret_cast<Bytef*>(block);
        stream.avail_out = sizeof block;
        result = step(&stream, Z_FINISH);
        // zlib also returns Z_BUF_ERROR if the output block is full. Then the next block continues.
        if (result == Z_BUF_ERROR && stream.avail_out == 0) result = Z_OK;
        output.append(block, sizeof block - stream.avail_out);
    }
    return result == Z_STREAM_END ? output : std::string();
}

}  // namespace

std::string gzipBase64Encode(const std::string& text) {
    if (text.empty()) return text;
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kLargestWindow + kGzipHeader, 8, Z_DEFAULT_STRATEGY) !=
        Z_OK) {
        return {};
    }
    const std::string packed = runStream(stream, text, &deflate);
    deflateEnd(&stream);
    return RZ::ZBase64::Encode(packed);
}

std::string gunzipBase64Decode(const std::string& text) {
    const std::string packed = RZ::ZBase64::Decode(text);
    if (packed.empty()) return packed;
    z_stream stream{};
    if (inflateInit2(&stream, kLargestWindow + kAnyHeader) != Z_OK) return {};
    std::string unpacked = runStream(stream, packed, &inflate);
    inflateEnd(&stream);
    return unpacked;
}
