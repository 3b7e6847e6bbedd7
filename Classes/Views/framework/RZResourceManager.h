#pragma once

#include "Views/framework/LoadingDataUnit.h"
#include "engine/drawing/Texture.h"

#include <map>
#include <memory>
#include <string>

/// Something that is loaded for as long as anybody holds it.
struct RZResourceObject : std::enable_shared_from_this<RZResourceObject> {
    std::string key;  ///< its path
    LoadingDataUnitEnum dataType = kUnitSpriteSheet;
    std::string description;               ///< for the log
    engine::Ref<engine::Texture> texture;  ///< of a picture, which no sprite may show yet
};

/// Loads what several screens share, sheets, pictures and tables, once for all of them, and unloads it when the last
/// one lets go of it.
class RZResourceManager {
public:
    using Hold = std::shared_ptr<const RZResourceObject>;

    static RZResourceManager* sharedInstance();
    /// Forgets everything and unloads nothing: what is loaded then belongs to whoever clears the engine's caches.
    static void clearSharedInstance() { sharedInstance()->resources_.clear(); }

    /// `key` is a whole path; of a table its alias and ".data". What can't be loaded is held all the same.
    Hold loadResourceData(const std::string& key, LoadingDataUnitEnum kind, const std::string& description);
    /// Null when nobody holds it.
    Hold getResourceObjectByKey(const std::string& key) const;
    void dumpCachedTextureInfo() const;

private:
    void freeResourceData(const RZResourceObject& resource);

    std::map<std::string, const RZResourceObject*> resources_;
};
