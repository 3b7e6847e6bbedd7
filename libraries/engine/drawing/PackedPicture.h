#pragma once

#include "engine/drawing/Surface.h"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// The picture in a ".pvr.ccz" file, which holds pixels as a graphics card takes them, packed. Their colours are
/// multiplied by their opacity.
class PackedPicture {
public:
    /// The first kilobyte of the file is enough. Nothing when it is of another kind, or has pixels that can't be read.
    static std::optional<PackedPicture> describe(std::string_view file);

    int width() const { return width_; }
    int height() const { return height_; }
    /// As RGBA bytes, with full colours; null when there are fewer than the file says.
    SurfacePointer readPixels(std::string_view file) const;

private:
    int width_ = 0, height_ = 0;
    std::uint32_t format_ = 0;  ///< SDL's name for how a pixel is made up
    std::size_t start_ = 0;     ///< of the pixels, in what was packed
};

/// Gives RGBA bytes back the full colours that were multiplied by their opacity.
void divideByOpacity(SDL_Surface& picture);

}  // namespace engine
