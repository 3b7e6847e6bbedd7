/*
 * Shows a picture by adding one quad to a draw list. The methods that change the picture all end
 * in `setSpriteFrame`, which keeps the frame and takes over its size. `draw` gets the quad's place
 * from `pictureArea` and its part of the texture from `textureMap`. Both use `frame_` unchecked,
 * so their callers test `getTexture` first.
 */
#include "engine/drawing/Sprite.h"

#include "engine/drawing/SpriteFrameCache.h"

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
    return createWithSpriteFrame(SpriteFrame::create(texture));
}

Sprite* Sprite::createWithTexture(Texture* texture, Rect rect) {
    return createWithSpriteFrame(SpriteFrame::create(texture, rect));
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
    return initWithSpriteFrame(SpriteFrame::createWithFile(file));
}

bool Sprite::initWithSpriteFrame(SpriteFrame* frame) {
    // Naming the class keeps a derived class's `init` from being called here.
    if (!Sprite::init()) return false;
    setSpriteFrame(frame);
    return true;
}

bool Sprite::initWithSpriteFrameName(const std::string& name) {
    return initWithSpriteFrame(SpriteFrameCache::shared().spriteFrameByName(name));
}

void Sprite::setTextureRect(Rect rect) {
    // Makes a new frame, because other sprites may share the old one.
    setSpriteFrame(SpriteFrame::create(getTexture(), rect));
}

void Sprite::setSpriteFrame(SpriteFrame* frame) {
    frame_ = frame;
    // Without a frame, the sprite keeps its previous size.
    if (frame) setContentSize(frame->getOriginalSize());
}

void Sprite::setSpriteFrame(const std::string& name) {
    setSpriteFrame(SpriteFrameCache::shared().spriteFrameByName(name));
}

void Sprite::draw(DrawList& list, const Transform& world) {
    if (!getTexture() || opacity_ == 0) return;
    list.addQuad(getTexture(), blend_, pictureArea(), textureMap(), world, color_, opacity_);
}

Vertex Sprite::vertexAt(Point fraction, const Transform& world) const {
    if (!getTexture()) return {};
    const Rect area = pictureArea();
    const Point place{area.minX() + fraction.x * area.size.width, area.minY() + fraction.y * area.size.height};
    return {world.apply(place), color_, opacity_, textureMap().at(fraction)};
}

Rect Sprite::pictureArea() const {
    const Size whole = frame_->getOriginalSize(), visible = frame_->getRect().size;
    const Point offset = frame_->getOffset();
    // The visible part may be smaller than the whole picture, and `offset` counts from the centred
    // position. With a whole width of 100, a visible width of 60 and an offset of 10, the left
    // edge is at 20 + 10 = 30. Flipped, it is at 20 - 10 = 10, so the empty margins change sides.
    const Point corner{(whole.width - visible.width) / 2, (whole.height - visible.height) / 2};
    return {corner + Point{flipX_ ? -offset.x : offset.x, flipY_ ? -offset.y : offset.y}, visible};
}

TextureMap Sprite::textureMap() const {
    return TextureMap::of(*getTexture(), frame_->getRect(), frame_->isRotated()).mirrored(flipX_, flipY_);
}

}  // namespace engine
