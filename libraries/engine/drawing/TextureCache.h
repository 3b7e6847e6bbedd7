#pragma once

#include "engine/drawing/Texture.h"

#include <algorithm>
#include <functional>
#include <map>
#include <string>

namespace engine {

/// Keeps the textures of picture files, so that each file is loaded only once. A ".pvr.ccz" file may be replaced by the
/// PNG of the same name, which is then stored under the key of the ".pvr.ccz" file. Removing a texture here doesn't
/// affect sprites that use it. Main thread only.
class TextureCache {
public:
    static TextureCache& shared();

    /// The texture of a file, whose pixels are read in the background. Null, with a log line that names the path, when
    /// there is no readable picture.
    Texture* addImage(const std::string& file);
    /// Calls `done` on the main thread, in a later frame, once the picture is read; with null if there is none.
    void addImageAsync(const std::string& file, std::function<void(Texture*)> done);
    Texture* textureForKey(const std::string& key) const;
    void removeTextureForKey(const std::string& key);
    /// Removes the unused textures, except for the most recently requested ones, up to `keptBytes` of pixels: they may
    /// be shown again.
    void removeUnusedTextures(std::size_t keptBytes = 0);
    void removeAllTextures();
    void dumpCachedTextureInfo() const;
    template <class Visitor>
    bool all(Visitor visit) const {
        return std::ranges::all_of(entries_, [&](const auto& entry) { return visit(*entry.second.texture); });
    }

private:
    void tellWhenRead(const Ref<Texture>& texture, std::function<void(Texture*)> done);

    struct Entry {
        Ref<Texture> texture;
        unsigned lastAsked = 0;  ///< the higher, the more recently `addImage` was called for the texture
    };
    std::map<std::string, Entry> entries_;
    unsigned asked_ = 0;
};

}  // namespace engine
