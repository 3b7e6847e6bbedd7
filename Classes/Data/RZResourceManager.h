#pragma once

#include "engine/drawing/Texture.h"

#include <map>
#include <memory>
#include <string>

/// What a screen can load before it opens. RZResourceManager shares sprite sheets, tables, .plist files and textures
/// between the screens. It loads no requests, background textures or downloads.
enum LoadingDataUnitEnum {
    kUnitRequest,       ///< a request to the game server, and its answer
    kUnitSpriteSheet,   ///< a texture with its sprite frames
    kUnitDataFile,      ///< a static table
    kUnitPlist,         ///< sprite frames, by the path of their .plist
    kUnitTexture,       ///< a picture
    kUnitTextureAsync,  ///< a picture that is read in the background; no screen gets a handle to it
    kUnitDownload,      ///< a file from the web, saved in the writable directory
};

/// A loaded resource, which is unloaded when nobody holds it any more.
struct RZResourceObject : std::enable_shared_from_this<RZResourceObject> {
    std::string key;  ///< its path
    LoadingDataUnitEnum dataType = kUnitSpriteSheet;
    std::string description;               ///< for the log
    engine::Ref<engine::Texture> texture;  ///< keeps the texture loaded while no sprite shows it
};

/// Loads sprite sheets, pictures and tables once for all screens, and unloads them when the last screen releases them.
class RZResourceManager {
public:
    using Handle = std::shared_ptr<const RZResourceObject>;

    static RZResourceManager* sharedInstance();
    /// Forgets all resources without unloading them. The caller must clear the engine's caches.
    static void clearSharedInstance() { sharedInstance()->resources_.clear(); }

    /// `key`: the full path; for a table, its alias and ".data". Also returns a handle if loading fails.
    Handle loadResourceData(const std::string& key, LoadingDataUnitEnum kind, const std::string& description);
    /// Null if the resource isn't loaded.
    Handle getResourceObjectByKey(const std::string& key) const;
    void dumpCachedTextureInfo() const;

private:
    void freeResourceData(const RZResourceObject& resource);

    std::map<std::string, const RZResourceObject*> resources_;
};
