#include "engine/drawing/Texture.h"

#include "engine/base/Log.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Director.h"

#include <SDL_surface.h>

namespace engine {

Texture* Texture::create(SDL_Surface* pixels, std::string name, Pixels kind) {
    if (!pixels) return nullptr;
    if (pixels->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_Surface* converted = SDL_ConvertSurfaceFormat(pixels, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(pixels);
        if (!converted) {
            log("Can't convert the picture %s: %s", name.c_str(), SDL_GetError());
            return nullptr;
        }
        pixels = converted;
    }
    auto* texture = new Texture;
    texture->autorelease();
    texture->name_ = std::move(name);
    texture->width_ = pixels->w;
    texture->height_ = pixels->h;
    texture->kind_ = kind;
    texture->pixels_ = pixels;
    return texture;
}

Texture* Texture::create(int width, int height, DrawList content, ColorFilter filter) {
    if (width <= 0 || height <= 0) return nullptr;
    auto* texture = new Texture;
    texture->autorelease();
    texture->width_ = width;
    texture->height_ = height;
    texture->kind_ = Pixels::Window;
    texture->content_ = std::make_unique<const DrawList>(std::move(content));
    texture->filter_ = filter;
    return texture;
}

Texture::~Texture() {
    Renderer::forget(*this);
    SDL_FreeSurface(pixels_);
}

Size Texture::getContentSize() const {
    const float factor = kind_ == Pixels::Art ? Director::shared().getContentScaleFactor() : 1;
    return {static_cast<float>(width_) / factor, static_cast<float>(height_) / factor};
}

}  // namespace engine
