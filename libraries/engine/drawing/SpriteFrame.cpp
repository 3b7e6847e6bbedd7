#include "engine/drawing/SpriteFrame.h"

namespace engine {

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
