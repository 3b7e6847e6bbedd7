/*
 * Makes textures from a file, a surface, a paint function or a draw list. The size is recorded at
 * once in each case, while costly work can wait: a file may be read in the background, and a paint
 * function runs at the first call of `pixels`. The renderer is a friend that works on these
 * fields, and the destructor tells it when a texture goes.
 */
#include "engine/drawing/Texture.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/PictureReading.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Director.h"

#include <SDL_surface.h>

namespace engine {

Texture* Texture::createFromFile(const std::string& file, std::string name) {
    auto reading = PictureReading::of(file);
    if (!reading) return nullptr;
    if (Renderer::wantsAllPictures()) reading->begin();
    auto* texture = autoreleased(new Texture);
    texture->name_ = std::move(name);
    texture->width_ = reading->width();
    texture->height_ = reading->height();
    texture->file_ = file;
    texture->reading_ = std::move(reading);
    return texture;
}

Texture* Texture::create(SDL_Surface* pixels, std::string name, Pixels kind) {
    // Ownership is taken before anything can fail, so the caller must not free or use `pixels`
    // afterwards, even when the result is null.
    SurfacePointer surface = toRgba(SurfacePointer(pixels), name.c_str());
    if (!surface) return nullptr;
    auto* texture = autoreleased(new Texture);
    texture->name_ = std::move(name);
    texture->width_ = surface->w;
    texture->height_ = surface->h;
    texture->kind_ = kind;
    texture->pixels_ = std::move(surface);
    return texture;
}

Texture* Texture::create(int width, int height, std::function<SurfacePointer()> paint, std::string name) {
    if (width <= 0 || height <= 0) return nullptr;
    auto* texture = autoreleased(new Texture);
    texture->name_ = std::move(name);
    texture->width_ = width;
    texture->height_ = height;
    texture->kind_ = Pixels::Window;
    texture->paint_ = std::move(paint);
    return texture;
}

Texture* Texture::create(int width, int height, DrawList content, ColorFilter filter) {
    if (width <= 0 || height <= 0) return nullptr;
    auto* texture = autoreleased(new Texture);
    texture->width_ = width;
    texture->height_ = height;
    texture->kind_ = Pixels::Window;
    texture->content_ = std::make_unique<const DrawList>(std::move(content));
    texture->filter_ = filter;
    return texture;
}

Texture::~Texture() {
    Renderer::forget(*this);
}

SDL_Surface* Texture::pixels() {
    // Emptying `paint_` first means that it runs at most once, even if it returns null.
    if (const auto paint = std::exchange(paint_, nullptr)) pixels_ = toRgba(paint(), name_.c_str());
    return pixels_.get();
}

bool Texture::isRead() const {
    return !reading_ || !reading_->isUnderWay();
}

Size Texture::getContentSize() const {
    // A picture 200 pixels wide is 100 points wide as `Art` with a factor of 2, but 200 as
    // `Window`.
    const float factor = kind_ == Pixels::Art ? Director::shared().getContentScaleFactor() : 1;
    return {static_cast<float>(width_) / factor, static_cast<float>(height_) / factor};
}

}  // namespace engine
