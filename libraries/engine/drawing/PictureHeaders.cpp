#include "engine/drawing/PictureHeaders.h"

#include <algorithm>

namespace engine {

namespace {

using namespace std::string_view_literals;

constexpr std::uint32_t kLongestSide = 4096;
/// The first bytes of every PNG: the signature, and the length and name of the first chunk.
constexpr auto kPng = "\x89PNG\r\n\x1A\n\0\0\0\rIHDR"sv;

struct Sides {
    std::uint32_t width = 0, height = 0;
};

/// The number at this position of the file; 0 beyond its end.
std::uint32_t numberAt(std::string_view file, std::uint64_t at, std::size_t bytes, bool isBigEndian = true) {
    if (at + bytes > file.size()) return 0;
    std::uint32_t number = 0;
    for (std::size_t i = 0; i < bytes; ++i) {
        number = number << 8 | static_cast<std::uint8_t>(file[at + (isBigEndian ? i : bytes - 1 - i)]);
    }
    return number;
}

/// A JPEG consists of segments. Each begins with 0xFF and a byte for its kind. Most kinds then have a length. The
/// "frame" segment has the picture's size after its length.
Sides sidesOfJpeg(std::string_view file) {
    for (std::size_t at = 0; (at = file.find('\xFF', at)) != file.npos;) {
        const std::uint32_t kind = numberAt(file, ++at, 1);
        const bool isFrame = kind >> 4 == 0xC && kind != 0xC4 && kind != 0xC8 && kind != 0xCC;
        if (isFrame) return {numberAt(file, at + 6, 2), numberAt(file, at + 4, 2)};
        const bool hasLength = kind > 0x01 && kind < 0xFF && (kind < 0xD0 || kind > 0xD9);
        if (hasLength) at += 1 + numberAt(file, at + 1, 2);
    }
    return {};
}

/// Each entry of a TIFF's directory has a tag, a type, a count and a value. If a side is given twice, the longer one
/// counts.
Sides sidesOfTiff(std::string_view file) {
    constexpr std::uint32_t kWidth = 256, kHeight = 257, kShort = 3, kLong = 4, kEntrySize = 12;
    const auto number = [&](std::uint64_t at, std::size_t bytes) { return numberAt(file, at, bytes, file[0] == 'M'); };
    const std::uint64_t directory = number(4, 4);
    Sides sides;
    for (std::uint32_t i = 0; i < number(directory, 2); ++i) {
        const std::uint64_t entry = directory + 2 + i * kEntrySize;
        const std::uint32_t tag = number(entry, 2), type = number(entry + 2, 2);
        if (tag != kWidth && tag != kHeight) continue;
        if (type != kShort && type != kLong) return {};
        std::uint32_t& side = tag == kWidth ? sides.width : sides.height;
        side = std::max(side, number(entry + 8, type == kShort ? 2 : 4));
    }
    return sides;
}

Sides sidesOf(std::string_view file) {
    if (isPng(file)) return {numberAt(file, kPng.size(), 4), numberAt(file, kPng.size() + 4, 4)};
    if (isTiff(file)) return sidesOfTiff(file);
    return file.starts_with("\xFF\xD8") ? sidesOfJpeg(file) : Sides{};
}

}  // namespace

bool isPng(std::string_view file) {
    return file.starts_with(kPng);
}

bool isTiff(std::string_view file) {
    return file.starts_with("II*\0"sv) || file.starts_with("MM\0*"sv);
}

bool isValidSize(std::uint32_t width, std::uint32_t height) {
    return width > 0 && height > 0 && std::max(width, height) <= kLongestSide;
}

std::optional<std::pair<int, int>> claimedSize(std::string_view file) {
    const auto [width, height] = sidesOf(file);
    if (!isValidSize(width, height)) return std::nullopt;
    return std::pair(static_cast<int>(width), static_cast<int>(height));
}

bool isWholePng(std::string_view file) {
    // Besides its content, a chunk has a length, a name and a checksum.
    constexpr std::uint64_t kSignature = 8, kAround = 12;
    for (std::uint64_t at = kSignature; at + kAround <= file.size(); at += kAround + numberAt(file, at, 4)) {
        if (file.substr(at + 4, 4) == "IEND") return true;
    }
    return false;
}

}  // namespace engine
