#include "engine/drawing/PictureDecoding.h"

#include "engine/base/Log.h"
#include "engine/drawing/PackedPicture.h"
#include "engine/drawing/PictureHeaders.h"

#include <SDL_image.h>

namespace engine {

namespace {

/// Converts a grey PNG with a transparent colour. For such a PNG, the decoder returns two bytes for each pixel: its
/// lightness and its opacity. It wrongly calls them a 16-bit colour. No other PNG has two bytes for each pixel.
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

SurfacePointer refuse(const char* reason) {
    IMG_SetError("%s", reason);
    return nullptr;
}

SurfacePointer decode(std::string_view picture) {
    if (const auto packed = PackedPicture::describe(picture)) return packed->readPixels(picture);
    // Checked first: the decoder would take as much memory as the file claims, and read on for ever in a PNG that is
    // cut off.
    if (!claimedSize(picture)) return refuse("it is too large, or of an unknown kind");
    if (isPng(picture) && !isWholePng(picture)) return refuse("it is cut off");
    SurfacePointer pixels(IMG_Load_RW(SDL_RWFromConstMem(picture.data(), static_cast<int>(picture.size())), 1));
    if (!pixels) return nullptr;
    if (isPng(picture) && pixels->format->BytesPerPixel == 2) return fromLightAndOpacity(*pixels);
    // The decoder multiplies the colours of a TIFF by their opacity. Some tools put TIFFs into particle files.
    if (isTiff(picture) && pixels->format->format == SDL_PIXELFORMAT_RGBA32) divideByOpacity(*pixels);
    return pixels;
}

}  // namespace

std::optional<std::pair<int, int>> sizeFromBeginning(std::string_view picture) {
    if (const auto packed = PackedPicture::describe(picture)) return std::pair(packed->width(), packed->height());
    return isPng(picture) ? claimedSize(picture) : std::nullopt;
}

SurfacePointer decodePicture(std::string_view picture, const std::string& name) {
    SurfacePointer pixels = decode(picture);
    if (!pixels) log("Can't read the picture %s: %s", name.c_str(), IMG_GetError());
    return toRgba(std::move(pixels), name.c_str());
}

}  // namespace engine
