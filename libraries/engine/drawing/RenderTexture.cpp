/*
 * Collects nodes in a draw list between `begin` and `end`, then makes a texture from the list for
 * the sprite.
 */
#include "engine/drawing/RenderTexture.h"

namespace engine {

RenderTexture* RenderTexture::create(int width, int height) {
    return createObject<RenderTexture>(width, height);
}

bool RenderTexture::init(int width, int height) {
    if (width <= 0 || height <= 0) return false;
    width_ = width;
    height_ = height;
    sprite_ = Sprite::create();
    sprite_->setTextureRect({0, 0, static_cast<float>(width), static_cast<float>(height)});
    return true;
}

void RenderTexture::begin() {
    content_.clear();
}

void RenderTexture::visit(Node* node, const Transform& parent) {
    node->visit(content_, parent);
}

void RenderTexture::end(ColorFilter filter) {
    // `std::exchange` leaves an empty list behind, so the next picture can't contain nodes of this
    // one.
    sprite_->setTexture(Texture::create(width_, height_, std::exchange(content_, {}), filter));
}

}  // namespace engine
