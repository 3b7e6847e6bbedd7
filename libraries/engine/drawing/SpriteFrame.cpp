/*
 * Turns a texture, a file or a part of a texture into a frame. The shorter `create` functions fill
 * in defaults and end in the longest one, and `init` stores the values as they come, without
 * checking the rectangle against the texture.
 */
#include "engine/drawing/SpriteFrame.h"

#include "engine/drawing/MissingPicture.h"
#include "engine/drawing/TextureCache.h"

namespace engine {

SpriteFrame* SpriteFrame::create(Texture* texture) {
    return create(texture, {{}, texture ? texture->getContentSize() : Size{}});
}

SpriteFrame* SpriteFrame::createWithFile(const std::string& file) {
    Texture* texture = TextureCache::shared().addImage(file);
    return texture ? create(texture) : createMissingFrame(file);
}

SpriteFrame* SpriteFrame::create(Texture* texture, Rect rect) {
    // Nothing was trimmed here, so the original size is that of the rectangle and the offset stays
    // at its default.
    return create(texture, rect, false, {}, rect.size);
}

SpriteFrame* SpriteFrame::create(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize,
                                 std::string name) {
    return createObject<SpriteFrame>(texture, rect, rotated, offset, originalSize, std::move(name));
}

bool SpriteFrame::init(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize, std::string name) {
    name_ = std::move(name);
    texture_ = texture;
    rect_ = rect;
    rotated_ = rotated;
    offset_ = offset;
    originalSize_ = originalSize;
    return true;
}

}  // namespace engine
