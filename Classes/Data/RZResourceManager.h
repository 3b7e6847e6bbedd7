#pragma once

#include "engine/drawing/Texture.h"

#include <map>
#include <memory>
#include <string>

/// What a screen can need before it shows. The first and the last two belong to that screen alone.
enum LoadingDataUnitEnum {
    kUnitRequest,       ///< a request to the game server, and its reply
    kUnitSpriteSheet,   ///< a texture with its sprite frames
    kUnitDataFile,      ///< a static table
    kUnitPlist,         ///< sprite frames by their list
    kUnitTexture,       ///< a picture
    kUnitTextureAsync,  ///< a picture that is read aside; nobody keeps it
    kUnitDownload,      ///< a file from the web, into the writable directory
};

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
