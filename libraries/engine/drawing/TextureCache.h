#pragma once

#include "engine/drawing/Texture.h"

#include <algorithm>
#include <functional>
#include <map>
#include <string>

namespace engine {

/// Every picture file is there once. The PNG of the same stem may stand for a ".pvr.ccz", under that key. Live sprites
/// keep their texture whatever is removed here. Main thread only.
class TextureCache {
public:
    static TextureCache& shared();

    /// Null, with a log line naming the path, when there is no readable picture. Its pixels are read aside.
    Texture* addImage(const std::string& file);
    /// `done` runs on the main thread in a later frame, when the picture is read, with null when there is none.
    void addImageAsync(const std::string& file, std::function<void(Texture*)> done);
    Texture* textureForKey(const std::string& key) const;
    void removeTextureForKey(const std::string& key);
    /// Those that were asked for last may stay, up to so many bytes of pixels, for whoever shows them again.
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
        unsigned lastAsked = 0;  ///< counts the calls
    };
    std::map<std::string, Entry> entries_;
    unsigned asked_ = 0;
};

}  // namespace engine
