#pragma once

#include "engine/drawing/Texture.h"

#include <string>

namespace engine {

/// A named part of a texture. Sizes and offsets are in points.
class SpriteFrame : public Object {
public:
    static SpriteFrame* create(Texture* texture, Rect rect);
    static SpriteFrame* create(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize);

    bool init(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize);

    Texture* getTexture() const { return texture_.get(); }
    /// The picture's corner in its texture, y downwards, and its size when it stands upright.
    const Rect& getRect() const { return rect_; }
    bool isRotated() const { return rotated_; }
    /// From the centre of the original picture to that of the trimmed one.
    Point getOffset() const { return offset_; }
    /// The size before transparent borders were trimmed.
    Size getOriginalSize() const { return originalSize_; }

private:
    Ref<Texture> texture_;
    Rect rect_;
    bool rotated_ = false;
    Point offset_;
    Size originalSize_;
};

}  // namespace engine
