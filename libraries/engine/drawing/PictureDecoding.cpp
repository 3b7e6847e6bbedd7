#include "engine/drawing/PictureDecoding.h"

#include "engine/base/Log.h"
#include "engine/drawing/PackedPicture.h"

#include <SDL_endian.h>
#include <SDL_image.h>

#include <cstring>

namespace engine {

namespace {

constexpr std::string_view kPng("\x89PNG\r\n\x1A\n\0\0\0\rIHDR", 16);

/// The decoder leaves the pixels of a grey PNG with a transparent colour as two bytes, for light and opacity, and
/// takes them for a colour of 16 bits, which no PNG has.
SurfacePointer fromLightAndOpacity(const SDL_Surface& grey) {
    SurfacePointer picture(SDL_CreateRGBSurfaceWithFormat(0, grey.w, grey.h, 32, SDL_PIXELFORMAT_RGBA32));
    for (int y = 0; picture && y < grey.h; ++y) {
        const auto* source = static_cast<const std::uint8_t*>(grey.pixels) + std::ptrdiff_t{y} * grey.pitch;
        auto* pixel = static_cast<std::uint8_t*>(picture->pixels) + std::ptrdiff_t{y} * picture->pitch;
        for (int x = 0; x < grey.w; ++x, source += 2, pixel += 4) {
            pixel[0] = pixel[1] = pixel[2] = source[0];
            pixel[3] = source[1];
        }
    }
    return picture;
}

SurfacePointer decode(std::string_view picture, const std::string& name) {
    if (const auto packed = PackedPicture::describe(picture)) return packed->readPixels(picture);
    // Some kinds are only known by their ending.
    const std::string ending = name.substr(name.rfind('.') + 1);
    SurfacePointer pixels(
        IMG_LoadTyped_RW(SDL_RWFromConstMem(picture.data(), static_cast<int>(picture.size())), 1, ending.c_str()));
    if (!pixels) return nullptr;
    if (picture.starts_with(kPng) && pixels->format->BytesPerPixel == 2) return fromLightAndOpacity(*pixels);
    // The decoder multiplies the colours of a TIFF, as which some tools put a picture into a particle file.
    const bool isTiff = picture.starts_with("II*") || picture.starts_with("MM");
    if (isTiff && pixels->format->format == SDL_PIXELFORMAT_RGBA32) divideByOpacity(*pixels);
    return pixels;
}

}  // namespace

std::optional<std::pair<int, int>> sizeFromBeginning(std::string_view picture) {
    if (const auto packed = PackedPicture::describe(picture)) return std::pair(packed->width(), packed->height());
    std::uint32_t size[2];
    if (!picture.starts_with(kPng) || picture.size() < kPng.size() + sizeof size) return std::nullopt;
    std::memcpy(size, picture.data() + kPng.size(), sizeof size);
    return std::pair(static_cast<int>(SDL_SwapBE32(size[0])), static_cast<int>(SDL_SwapBE32(size[1])));
}

SurfacePointer decodePicture(std::string_view picture, const std::string& name) {
    SurfacePointer pixels = decode(picture, name);
    if (!pixels) log("Can't read the picture %s: %s", name.c_str(), IMG_GetError());
    return toRgba(std::move(pixels), name.c_str());
}

}  // namespace engine
