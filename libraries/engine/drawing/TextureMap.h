#pragma once

#include "engine/drawing/Texture.h"

namespace engine {

/// Converts points of a picture to points of the texture that holds the picture. A point of the picture is a fraction
/// of its size, with y upwards.
struct TextureMap {
    Point origin, right, up;

    /// `rect` is the picture's place in the texture, in points, y downwards. If a part of `rect` lies outside the
    /// texture, the part inside is stretched to the whole picture. With `rotated`, the picture lies in the texture
    /// rotated clockwise by 90 degrees.
    static TextureMap of(const Texture& texture, const Rect& rect, bool rotated = false);

    Point at(Point fraction) const { return origin + right * fraction.x + up * fraction.y; }
    TextureMap mirrored(bool sideways, bool upsideDown) const {
        return {at({sideways ? 1.0f : 0.0f, upsideDown ? 1.0f : 0.0f}), right * (sideways ? -1.0f : 1.0f),
                up * (upsideDown ? -1.0f : 1.0f)};
    }
};

}  // namespace engine
