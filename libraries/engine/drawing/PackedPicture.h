#pragma once

#include "engine/drawing/Surface.h"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// A picture in a ".pvr.ccz" file: packed pixels in one of the formats that graphics cards use. Their colours are
/// multiplied by their opacity.
class PackedPicture {
public:
    /// Reads the header, for which the first kilobyte of the file is enough. Nothing when the file is of another kind,
    /// or its pixel format isn't supported.
    static std::optional<PackedPicture> describe(std::string_view file);

    int width() const { return width_; }
    int height() const { return height_; }
    /// The pixels as RGBA bytes, with colours that are no longer multiplied by their opacity. Null when the file holds
    /// fewer pixels than its header says.
    SurfacePointer readPixels(std::string_view file) const;

private:
    int width_ = 0, height_ = 0;
    std::uint32_t format_ = 0;  ///< the pixel format, as SDL numbers it
    std::size_t start_ = 0;     ///< where the pixels begin in the unpacked data
};

/// Undoes the multiplication of the colours by their opacity, in a picture of RGBA bytes.
void divideByOpacity(SDL_Surface& picture);

}  // namespace engine
