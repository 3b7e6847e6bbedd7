#include "engine/files/Packing.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>

namespace engine {

std::string unpack(std::string_view packed, std::size_t most) {
    constexpr int kLargestWindow = 15, kAnyHeader = 32;
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());
    if (inflateInit2(&stream, kLargestWindow + kAnyHeader) != Z_OK) return {};
    // Takes only as much memory as the unpacked data need. The size that the file itself gives may be wrong.
    std::string content;
    for (int result = Z_OK; result == Z_OK && content.size() < most;) {
        char block[1 << 16];
        stream.next_out = reinterpret_cast<Bytef*>(block);
        stream.avail_out = static_cast<uInt>(std::min(sizeof block, most - content.size()));
        result = inflate(&stream, Z_NO_FLUSH);
        content.append(block, reinterpret_cast<char*>(stream.next_out));
    }
    inflateEnd(&stream);
    return content;
}

std::optional<std::string> decodeBase64(std::string text) {
    std::erase_if(text, [](char c) { return c == ' ' || c == '\n' || c == '\r' || c == '\t'; });
    std::string bytes(text.size() / 4 * 3, '\0');
    const int length =
        EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                        reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    if (length < 0) return std::nullopt;
    // Removes the bytes that the decoder has added for the "=" signs at the end.
    const std::size_t filling = text.size() - std::min(text.find_last_not_of('=') + 1, text.size());
    bytes.resize(bytes.size() - std::min(filling, bytes.size()));
    return bytes;
}

}  // namespace engine
