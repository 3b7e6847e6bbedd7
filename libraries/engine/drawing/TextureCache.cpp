#include "engine/drawing/TextureCache.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

#include <SDL_image.h>
#include <SDL_thread.h>

#include <thread>

namespace engine {

namespace {
std::string pictureFile(const std::string& key) {
    constexpr std::string_view packed = ".pvr.ccz";
    return key.ends_with(packed) ? key.substr(0, key.size() - packed.size()) + ".png" : key;
}

/// Usable from any thread.
SDL_Surface* decode(const std::string& key) {
    const std::string path = Files::shared().fullPath(pictureFile(key));
    SDL_Surface* pixels = IMG_Load(path.c_str());
    if (!pixels) log("Can't read the picture %s: %s", path.c_str(), IMG_GetError());
    return pixels;
}
}  // namespace

TextureCache& TextureCache::shared() {
    static auto* instance = new TextureCache;
    return *instance;
}

Texture* TextureCache::addImage(const std::string& file) {
    if (Texture* known = textureForKey(file)) return known;
    return keep(file, Texture::create(decode(file), file));
}

void TextureCache::addImageAsync(const std::string& file, std::function<void(Texture*)> done) {
    auto& scheduler = Director::shared().scheduler();
    if (textureForKey(file)) {
        scheduler.performOnMainThread([this, file, done = std::move(done)] { done(addImage(file)); });
        return;
    }
    // The decoders are loaded here, once, because that is not safe on several threads.
    IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    std::thread([this, file, done = std::move(done), &scheduler]() mutable {
        SDL_Surface* pixels = decode(file);
        scheduler.performOnMainThread([this, file, pixels, done = std::move(done)] {
            Texture* decoded = Texture::create(pixels, file);
            Texture* known = textureForKey(file);
            done(known ? known : keep(file, decoded));
        });
        SDL_TLSCleanup();
    }).detach();
}

Texture* TextureCache::textureForKey(const std::string& key) const {
    const auto found = textures_.find(key);
    return found == textures_.end() ? nullptr : found->second.get();
}

void TextureCache::removeTextureForKey(const std::string& key) {
    textures_.erase(key);
}

void TextureCache::removeUnusedTextures() {
    std::erase_if(textures_, [](const auto& entry) { return entry.second->referenceCount() == 1; });
}

void TextureCache::removeAllTextures() {
    textures_.clear();
}

void TextureCache::dumpCachedTextureInfo() const {
    std::size_t bytes = 0;
    for (const auto& [key, texture] : textures_) {
        const std::size_t size = std::size_t{4} * texture->pixelWidth() * texture->pixelHeight();
        log("\"%s\" rc=%u %d x %d => %zu KB", key.c_str(), texture->referenceCount(), texture->pixelWidth(),
            texture->pixelHeight(), size / 1024);
        bytes += size;
    }
    log("%zu textures, %zu KB", textures_.size(), bytes / 1024);
}

Texture* TextureCache::keep(const std::string& key, Texture* texture) {
    if (texture) textures_.insert_or_assign(key, texture);
    return texture;
}

}  // namespace engine
