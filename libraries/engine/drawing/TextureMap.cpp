/*
 * Expresses a picture's rectangle as a corner and two edge vectors in fractions of the texture.
 */
#include "engine/drawing/TextureMap.h"

#include <algorithm>

namespace engine {

TextureMap TextureMap::of(const Texture& texture, const Rect& rect, bool rotated) {
    const Size whole = texture.getContentSize();
    const Size taken = rotated ? Size{rect.size.height, rect.size.width} : rect.size;
    const float left = std::clamp(rect.minX() / whole.width, 0.0f, 1.0f);
    const float right = std::clamp((rect.minX() + taken.width) / whole.width, 0.0f, 1.0f);
    const float top = std::clamp(rect.minY() / whole.height, 0.0f, 1.0f);
    const float bottom = std::clamp((rect.minY() + taken.height) / whole.height, 0.0f, 1.0f);
    // A 30 x 40 picture at (10, 20) in a texture of 100 x 100 points takes 40 x 30 there, which
    // gives the origin (0.1, 0.2), right (0, 0.3) and up (0.4, 0).
    if (rotated) return {{left, top}, {0, bottom - top}, {right - left, 0}};
    return {{left, bottom}, {right - left, 0}, {0, top - bottom}};
}

}  // namespace engine
