/*
 * Holds named parts of textures and maps points of an upright picture to texture coordinates, even
 * where the picture is stored turned.
 */
#include "engine/drawing/SpriteFrame.h"

#include <algorithm>

namespace engine {

TextureMap TextureMap::of(const Texture& texture, const Rect& rect, bool rotated) {
    const Size whole = texture.getContentSize();
    // The rectangle's size is upright, so a rotated 60 by 40 picture takes up 40 by 60 in the
    // texture.
    const Size taken = rotated ? Size{rect.size.height, rect.size.width} : rect.size;
    const float left = std::clamp(rect.minX() / whole.width, 0.0f, 1.0f);
    const float right = std::clamp((rect.minX() + taken.width) / whole.width, 0.0f, 1.0f);
    const float top = std::clamp(rect.minY() / whole.height, 0.0f, 1.0f);
    const float bottom = std::clamp((rect.minY() + taken.height) / whole.height, 0.0f, 1.0f);
    // Turned clockwise, the picture's lower left corner lies at the top left of its area. Its
    // right then points down in the texture, and its up points right.
    if (rotated) return {{left, top}, {0, bottom - top}, {right - left, 0}};
    // Texture y runs downwards, so the origin is the bottom edge and up is negative.
    return {{left, bottom}, {right - left, 0}, {0, top - bottom}};
}

SpriteFrame* SpriteFrame::create(Texture* texture, Rect rect) {
    return create(texture, rect, false, {}, rect.size);
}

SpriteFrame* SpriteFrame::create(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize) {
    return createObject<SpriteFrame>(texture, rect, rotated, offset, originalSize);
}

bool SpriteFrame::init(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize) {
    texture_ = texture;
    rect_ = rect;
    rotated_ = rotated;
    offset_ = offset;
    originalSize_ = originalSize;
    return true;
}

}  // namespace engine
