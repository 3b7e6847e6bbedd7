#pragma once

#include "engine/drawing/Texture.h"

#include <string>

namespace engine {

/// Finds the points of a picture, as fractions of its size with y upwards, in the texture that holds it.
struct TextureMap {
    Point origin, right, up;

    /// `rect` in points, y downwards. What reaches beyond the texture is drawn in, which stretches the picture.
    /// A rotated picture lies in its texture turned clockwise by a right angle.
    static TextureMap of(const Texture& texture, const Rect& rect, bool rotated);
    Point at(Point fraction) const { return origin + right * fraction.x + up * fraction.y; }
};

/// A named part of a texture. Sizes and offsets are in points.
class SpriteFrame : public Object {
public:
    static SpriteFrame* create(Texture* texture, Rect rect);
    static SpriteFrame* create(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize);

    bool init(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize);

    Texture* getTexture() const { return texture_.get(); }
    /// The picture's corner in its texture, y downwards, and its size upright.
    const Rect& getRect() const { return rect_; }
    bool isRotated() const { return rotated_; }
    /// From the centre of the original picture to that of the trimmed one.
    Point getOffset() const { return offset_; }
    /// Before transparent borders were trimmed.
    Size getOriginalSize() const { return originalSize_; }

private:
    Ref<Texture> texture_;
    Rect rect_;
    bool rotated_ = false;
    Point offset_;
    Size originalSize_;
};

}  // namespace engine
