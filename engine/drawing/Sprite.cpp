/*
 * Draws a texture, or a part of it, as a node. The setters keep the texture, the part and its
 * trimming in step with the content size, and draw turns them into a quad: pictureArea gives its
 * place in the node, TextureMap its place in the texture. The create and init variants all end in
 * these setters.
 */
#include "engine/drawing/Sprite.h"

#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"

namespace engine {

Sprite* Sprite::create() {
    return createObject<Sprite>();
}

Sprite* Sprite::create(const std::string& file) {
    auto* sprite = create();
    sprite->initWithFile(file);
    return sprite;
}

Sprite* Sprite::create(const std::string& file, Rect rect) {
    auto* sprite = create(file);
    sprite->setTextureRect(rect);
    return sprite;
}

Sprite* Sprite::createWithTexture(Texture* texture) {
    auto* sprite = create();
    sprite->setTexture(texture);
    return sprite;
}

Sprite* Sprite::createWithTexture(Texture* texture, Rect rect) {
    auto* sprite = createWithTexture(texture);
    sprite->setTextureRect(rect);
    return sprite;
}

Sprite* Sprite::createWithSpriteFrame(SpriteFrame* frame) {
    auto* sprite = create();
    sprite->setSpriteFrame(frame);
    return sprite;
}

Sprite* Sprite::createWithSpriteFrameName(const std::string& name) {
    auto* sprite = create();
    sprite->setSpriteFrame(name);
    return sprite;
}

bool Sprite::init() {
    setAnchorPoint({0.5f, 0.5f});
    return Node::init();
}

bool Sprite::initWithFile(const std::string& file) {
    return initWithTexture(TextureCache::shared().addImage(file));
}

bool Sprite::initWithTexture(Texture* texture) {
    if (!Sprite::init()) return false;
    setTexture(texture);
    return true;
}

bool Sprite::initWithTexture(Texture* texture, Rect rect) {
    if (!initWithTexture(texture)) return false;
    setTextureRect(rect);
    return true;
}

bool Sprite::initWithSpriteFrame(SpriteFrame* frame) {
    if (!Sprite::init()) return false;
    setSpriteFrame(frame);
    return true;
}

bool Sprite::initWithSpriteFrameName(const std::string& name) {
    return initWithSpriteFrame(SpriteFrameCache::shared().spriteFrameByName(name));
}

void Sprite::setTexture(Texture* texture) {
    // Has to be worked out before texture_ changes. A sprite that shows a whole 64 by 64 texture
    // takes the full size of the next one, while one that shows a 10 by 10 part keeps that part.
    // After a null texture, the next one is shown whole.
    const bool showsWhole = !texture_ || rect_ == Rect{{}, texture_->getContentSize()};
    texture_ = texture;
    if (texture && showsWhole) setTextureRect({{}, texture->getContentSize()});
}

void Sprite::setTextureRect(Rect rect) {
    rect_ = rect;
    // A plain part is neither turned nor trimmed, so what an earlier sprite frame has set must go.
    rotated_ = false;
    offset_ = {};
    originalSize_ = rect.size;
    setContentSize(rect.size);
}

void Sprite::setSpriteFrame(SpriteFrame* frame) {
    // Without a frame the sprite draws nothing, but keeps its content size.
    if (!frame) {
        texture_.reset();
        return;
    }
    texture_ = frame->getTexture();
    rect_ = frame->getRect();
    rotated_ = frame->isRotated();
    offset_ = frame->getOffset();
    originalSize_ = frame->getOriginalSize();
    // The untrimmed size, so that frames of one animation with different trimming don't shift the
    // sprite or its children.
    setContentSize(originalSize_);
}

void Sprite::setSpriteFrame(const std::string& name) {
    setSpriteFrame(SpriteFrameCache::shared().spriteFrameByName(name));
}

void Sprite::draw(DrawList& list, const Transform& world) {
    if (!texture_ || opacity_ == 0) return;
    // Worked out once here for all four corners, which run anticlockwise from the lower left.
    const Rect area = pictureArea();
    const TextureMap map = TextureMap::of(*texture_, rect_, rotated_);
    list.quad(texture_.get(), blend_,
              {vertexAt({0, 0}, world, area, map), vertexAt({1, 0}, world, area, map),
               vertexAt({1, 1}, world, area, map), vertexAt({0, 1}, world, area, map)});
}

Vertex Sprite::vertexAt(Point fraction, const Transform& world) const {
    // TextureMap needs a texture, so without one the result is a default vertex.
    if (!texture_) return {};
    return vertexAt(fraction, world, pictureArea(), TextureMap::of(*texture_, rect_, rotated_));
}

Rect Sprite::pictureArea() const {
    const Point offset{flipX_ ? -offset_.x : offset_.x, flipY_ ? -offset_.y : offset_.y};
    // Centres the trimmed part in the original size before the offset moves it. For a 60 by 40
    // part of a 100 by 80 picture with offset 5, -3, the corner is 20, 20 and the area starts at
    // 25, 17. With flipX it starts at 15, 17, which mirrors the margins too.
    const Point corner{(originalSize_.width - rect_.size.width) / 2, (originalSize_.height - rect_.size.height) / 2};
    return {corner + offset, rect_.size};
}

Vertex Sprite::vertexAt(Point fraction, const Transform& world, const Rect& area, const TextureMap& map) const {
    const Point place{area.minX() + fraction.x * area.size.width, area.minY() + fraction.y * area.size.height};
    // Flipping mirrors only where the texture is read: with flipX, the left corner takes the
    // picture's right edge.
    const Point source{flipX_ ? 1 - fraction.x : fraction.x, flipY_ ? 1 - fraction.y : fraction.y};
    return {world.apply(place), color_, opacity_, map.at(source)};
}

}  // namespace engine
