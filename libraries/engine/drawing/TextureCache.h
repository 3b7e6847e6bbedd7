#pragma once

#include "engine/drawing/Texture.h"

#include <functional>
#include <map>
#include <string>

namespace engine {

/// Every picture file is read once. A key that ends in ".pvr.ccz" takes the PNG of the same stem and keeps its
/// own key. Live sprites keep their texture whatever is removed here. Main thread only.
class TextureCache {
public:
    static TextureCache& shared();

    /// Null, with a log line naming the path, when there is no readable picture.
    Texture* addImage(const std::string& file);
    /// Decodes on a worker; `done` runs on the main thread in a later frame, with null for a failure.
    void addImageAsync(const std::string& file, std::function<void(Texture*)> done);
    Texture* textureForKey(const std::string& key) const;
    void removeTextureForKey(const std::string& key);
    void removeUnusedTextures();
    void removeAllTextures();
    void dumpCachedTextureInfo() const;

private:
    Texture* keep(const std::string& key, Texture* texture);

    std::map<std::string, Ref<Texture>> textures_;
};

}  // namespace engine
