#pragma once

#include "engine/drawing/Texture.h"

namespace engine {

/// Finds a point of a picture, given as a fraction of its size with y upwards, in the texture that holds the picture.
struct TextureMap {
    Point origin, right, up;

    /// `rect` in points, y downwards. Where it reaches beyond the texture the picture is stretched instead.
    /// A rotated picture lies in its texture turned clockwise by a right angle.
    static TextureMap of(const Texture& texture, const Rect& rect, bool rotated = false);

    Point at(Point fraction) const { return origin + right * fraction.x + up * fraction.y; }
    TextureMap mirrored(bool sideways, bool upsideDown) const {
        return {at({sideways ? 1.0f : 0.0f, upsideDown ? 1.0f : 0.0f}), right * (sideways ? -1.0f : 1.0f),
                up * (upsideDown ? -1.0f : 1.0f)};
    }
};

}  // namespace engine
