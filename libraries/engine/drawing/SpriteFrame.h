#pragma once

#include "engine/drawing/Texture.h"

#include <string>

namespace engine {

/// A part of a texture, which several sprites may share. Sizes and offsets are in points.
class SpriteFrame : public Object {
public:
    /// The whole texture. An empty frame if `texture` is null.
    static SpriteFrame* create(Texture* texture);
    /// The whole picture of a file. If there is no readable picture, an invisible frame in its place, with a log line.
    static SpriteFrame* createWithFile(const std::string& file);
    static SpriteFrame* create(Texture* texture, Rect rect);
    static SpriteFrame* create(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize,
                               std::string name = {});

    bool init(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize, std::string name);

    /// The name of the picture in its sheet. Empty for a frame that comes from no sheet.
    const std::string& getName() const { return name_; }
    Texture* getTexture() const { return texture_.get(); }
    /// The picture's corner in its texture, y downwards, and its size when it stands upright.
    const Rect& getRect() const { return rect_; }
    bool isRotated() const { return rotated_; }
    /// From the centre of the original picture to that of the trimmed one.
    Point getOffset() const { return offset_; }
    /// The size before transparent borders were trimmed.
    Size getOriginalSize() const { return originalSize_; }

private:
    std::string name_;
    Ref<Texture> texture_;
    Rect rect_;
    bool rotated_ = false;
    Point offset_;
    Size originalSize_;
};

}  // namespace engine
