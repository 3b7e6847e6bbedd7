#include "engine/drawing/PackedPicture.h"

#include "engine/drawing/PictureHeaders.h"
#include "engine/files/Packing.h"

#include <SDL_endian.h>
#include <SDL_surface.h>

#include <algorithm>
#include <cstring>
#include <string>

namespace engine {

namespace {

constexpr std::string_view kSignature = "CCZ!";
/// Where the packed data begin. Before them stand the signature, the packing method, a version and the size; only the
/// signature is needed.
constexpr std::size_t kPackedStart = 16;
/// The length of the header that stands before the pixels. It is the same in both versions of the format.
constexpr std::size_t kHeaderSize = 52;
constexpr std::uint32_t kNewVersion = 0x03525650, kOldVersion = 0x21525650;
constexpr std::uint32_t kLongestRemark = 1 << 16;

/// A pixel format: its number in old files, its description in new files, and SDL's number for it. The description has
/// a letter and a bit count for each channel.
struct PixelFormat {
    std::uint32_t oldName;
    std::uint32_t channels, bits;
    std::uint32_t sdlFormat;
};
constexpr std::uint32_t kRgba = 'r' | 'g' << 8 | 'b' << 16 | 'a' << 24, kRgb = 'r' | 'g' << 8 | 'b' << 16;
constexpr PixelFormat kPixelFormats[] = {
    {0x10, kRgba, 0x04040404, SDL_PIXELFORMAT_RGBA4444}, {0x11, kRgba, 0x01050505, SDL_PIXELFORMAT_RGBA5551},
    {0x12, kRgba, 0x08080808, SDL_PIXELFORMAT_RGBA32},   {0x13, kRgb, 0x00050605, SDL_PIXELFORMAT_RGB565},
    {0x15, kRgb, 0x00080808, SDL_PIXELFORMAT_RGB24},
};

}  // namespace

void divideByOpacity(SDL_Surface& picture) {
    for (int y = 0; y < picture.h; ++y) {
        auto* pixel = static_cast<std::uint8_t*>(picture.pixels) + std::ptrdiff_t{y} * picture.pitch;
        for (const auto* end = pixel + std::ptrdiff_t{4} * picture.w; pixel < end; pixel += 4) {
            const int alpha = pixel[3];
            if (alpha == 0 || alpha == 255) continue;
            for (int i = 0; i < 3; ++i) {
                pixel[i] = static_cast<std::uint8_t>(std::min((pixel[i] * 255 + alpha / 2) / alpha, 255));
            }
        }
    }
}

std::optional<PackedPicture> PackedPicture::describe(std::string_view file) {
    if (!file.starts_with(kSignature) || file.size() < kPackedStart) return std::nullopt;
    const std::string header = unpack(file.substr(kPackedStart), kHeaderSize);
    if (header.size() < kHeaderSize) return std::nullopt;
    const auto number = [&](std::size_t at) {
        std::uint32_t value;
        std::memcpy(&value, &header[at], sizeof value);
        return SDL_SwapLE32(value);
    };
    const bool isNew = number(0) == kNewVersion;
    if (!isNew && number(44) != kOldVersion) return std::nullopt;
    const std::uint32_t height = number(isNew ? 24 : 4), width = number(isNew ? 28 : 8);
    const std::uint32_t remark = isNew ? number(48) : 0;
    const auto* found = std::ranges::find_if(kPixelFormats, [&](const PixelFormat& each) {
        return isNew ? each.channels == number(8) && each.bits == number(12) : each.oldName == (number(16) & 0xFF);
    });
    const bool isValid = isValidSize(width, height) && remark <= kLongestRemark;
    if (!isValid || found == std::end(kPixelFormats)) return std::nullopt;

    PackedPicture picture;
    picture.width_ = static_cast<int>(width);
    picture.height_ = static_cast<int>(height);
    picture.format_ = found->sdlFormat;
    picture.start_ = kHeaderSize + remark;
    return picture;
}

SurfacePointer PackedPicture::readPixels(std::string_view file) const {
    const int pitch = width_ * SDL_BYTESPERPIXEL(format_);
    const std::size_t end = start_ + static_cast<std::size_t>(pitch) * height_;
    std::string content = unpack(file.substr(kPackedStart), end);
    if (content.size() < end) return nullptr;
    const SurfacePointer packed(SDL_CreateRGBSurfaceWithFormatFrom(content.data() + start_, width_, height_,
                                                                   SDL_BITSPERPIXEL(format_), pitch, format_));
    SurfacePointer picture(packed ? SDL_ConvertSurfaceFormat(packed.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (picture) divideByOpacity(*picture);
    return picture;
}

}  // namespace engine
