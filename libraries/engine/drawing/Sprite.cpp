#include "engine/drawing/Sprite.h"

#include "engine/drawing/MissingPicture.h"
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
    Texture* texture = TextureCache::shared().addImage(file);
    return texture ? initWithTexture(texture) : initWithSpriteFrame(createMissingFrame(file));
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
    const bool showsWhole = !texture_ || rect_ == Rect{{}, texture_->getContentSize()};
    texture_ = texture;
    if (texture && showsWhole) setTextureRect({{}, texture->getContentSize()});
}

void Sprite::setTextureRect(Rect rect) {
    rect_ = rect;
    rotated_ = false;
    offset_ = {};
    originalSize_ = rect.size;
    setContentSize(rect.size);
}

void Sprite::setSpriteFrame(SpriteFrame* frame) {
    if (!frame) {
        texture_.reset();
        return;
    }
    texture_ = frame->getTexture();
    rect_ = frame->getRect();
    rotated_ = frame->isRotated();
    offset_ = frame->getOffset();
    originalSize_ = frame->getOriginalSize();
    setContentSize(originalSize_);
}

void Sprite::setSpriteFrame(const std::string& name) {
    setSpriteFrame(SpriteFrameCache::shared().spriteFrameByName(name));
}

SpriteFrame* Sprite::getSpriteFrame() const {
    return SpriteFrame::create(texture_.get(), rect_, rotated_, offset_, originalSize_);
}

void Sprite::draw(DrawList& list, const Transform& world) {
    if (!texture_ || opacity_ == 0) return;
    list.addQuad(texture_.get(), blend_, pictureArea(), textureMap(), world, color_, opacity_);
}

Vertex Sprite::vertexAt(Point fraction, const Transform& world) const {
    if (!texture_) return {};
    const Rect area = pictureArea();
    const Point place{area.minX() + fraction.x * area.size.width, area.minY() + fraction.y * area.size.height};
    return {world.apply(place), color_, opacity_, textureMap().at(fraction)};
}

Rect Sprite::pictureArea() const {
    const Point offset{flipX_ ? -offset_.x : offset_.x, flipY_ ? -offset_.y : offset_.y};
    const Point corner{(originalSize_.width - rect_.size.width) / 2, (originalSize_.height - rect_.size.height) / 2};
    return {corner + offset, rect_.size};
}

TextureMap Sprite::textureMap() const {
    return TextureMap::of(*texture_, rect_, rotated_).mirrored(flipX_, flipY_);
}

}  // namespace engine
