/*
 * Maps file names to textures and loads a file on the first request. `addImage` is the single way
 * in: it also numbers each successful request, and `removeUnusedTextures` uses these numbers to
 * decide what stays. `addImageAsync` starts the same way and then polls through the scheduler
 * until the picture is read.
 */
#include "engine/drawing/TextureCache.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {
/// Loads a picture file. In place of a packed file (".pvr.ccz"), it loads the PNG of the same name if an update has
/// replaced only the PNG, or if the packed file is missing or can't be read.
Texture* load(const std::string& key) {
    constexpr std::string_view kPacked = ".pvr.ccz";
    if (!key.ends_with(kPacked)) return Texture::createFromFile(key, key);
    const std::string png = key.substr(0, key.size() - kPacked.size()) + ".png";
    const Files& files = Files::shared();
    const auto isUpdated = [&](const std::string& file) {
        return !files.writablePath().empty() && files.fullPath(file).starts_with(files.writablePath());
    };
    // The packed file wins unless only the PNG resolves to the writable folder. If both were
    // updated, or neither, the packed one is tried first.
    const bool isPacked = files.exists(key) && (isUpdated(key) || !isUpdated(png));
    Texture* texture = isPacked ? Texture::createFromFile(key, key) : nullptr;
    return texture ? texture : Texture::createFromFile(png, key);
}

std::size_t bytesOf(const Texture& texture) {
    // Starting with a `size_t` keeps the product from overflowing `int` for large pictures.
    return std::size_t{4} * texture.pixelWidth() * texture.pixelHeight();
}
}  // namespace

TextureCache& TextureCache::shared() {
    static auto* instance = new TextureCache;
    return *instance;
}

Texture* TextureCache::addImage(const std::string& file) {
    auto known = entries_.find(file);
    if (known == entries_.end()) {
        Texture* texture = load(file);
        if (!texture) return nullptr;
        known = entries_.emplace(file, Entry{texture}).first;
    }
    known->second.lastAsked = ++asked_;
    return known->second.texture.get();
}

void TextureCache::addImageAsync(const std::string& file, std::function<void(Texture*)> done) {
    tellWhenRead(addImage(file), std::move(done));
}

void TextureCache::tellWhenRead(const Ref<Texture>& texture, std::function<void(Texture*)> done) {
    Director::shared().scheduler().performOnMainThread([this, texture, done = std::move(done)] {
        // Queues itself again while the reading goes on. The captured reference keeps the texture
        // alive, even if it is removed from the cache meanwhile.
        if (texture && !texture->isRead()) return tellWhenRead(texture, done);
        done(texture.get());
    });
}

Texture* TextureCache::textureForKey(const std::string& key) const {
    const auto found = entries_.find(key);
    return found == entries_.end() ? nullptr : found->second.texture.get();
}

void TextureCache::removeTextureForKey(const std::string& key) {
    entries_.erase(key);
}

void TextureCache::removeUnusedTextures(std::size_t keptBytes) {
    std::vector<std::map<std::string, Entry>::iterator> unused;
    for (auto entry = entries_.begin(); entry != entries_.end(); ++entry) {
        // A count of 1 is the cache's own reference, so nobody else holds the texture.
        if (entry->second.texture->referenceCount() == 1) unused.push_back(entry);
    }
    std::ranges::sort(unused, std::greater(), [](const auto& entry) { return entry->second.lastAsked; });
    std::size_t bytes = 0;
    for (const auto& entry : unused) {
        bytes += bytesOf(*entry->second.texture);
        // Erased textures count too. With 10 MB to keep and sizes of 6, 5 and 1 MB, newest first,
        // the first stays, the sum of 11 removes the second, and 12 the third.
        if (bytes > keptBytes) entries_.erase(entry);
    }
}

void TextureCache::removeAllTextures() {
    entries_.clear();
}

void TextureCache::dumpCachedTextureInfo() const {
    std::size_t bytes = 0;
    for (const auto& [key, entry] : entries_) {
        const Texture* texture = entry.texture.get();
        const std::size_t size = bytesOf(*texture);
        log("\"%s\" rc=%u %d x %d => %zu KB", key.c_str(), texture->referenceCount(), texture->pixelWidth(),
            texture->pixelHeight(), size / 1024);
        bytes += size;
    }
    log("%zu textures, %zu KB", entries_.size(), bytes / 1024);
}

}  // namespace engine
