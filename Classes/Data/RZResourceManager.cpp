/*
 * Shares loaded resources by counting their handles. `resources_` holds plain pointers, so it
 * finds a resource without keeping it alive. When the last handle goes, the deleter set in
 * `loadResourceData` removes the entry, unloads the content and deletes the object. `load` and
 * `unload` choose the engine cache or table cache by kind and must derive the same names from a
 * key.
 */
#include "Data/RZResourceManager.h"

#include "Data/RZDataCache.h"
#include "engine/base/Log.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"

using engine::SpriteFrameCache;
using engine::TextureCache;

namespace {

std::string withoutEnding(const std::string& key, std::string_view ending) {
    return key.ends_with(ending) ? key.substr(0, key.size() - ending.size()) : key;
}

// "ui/a.pvr.ccz" and "ui/a.png" both give "ui/a.plist". A key with neither ending just gets
// ".plist" appended.
std::string framesFile(const std::string& key) {
    return withoutEnding(withoutEnding(key, ".pvr.ccz"), ".png") + ".plist";
}

std::string tableAlias(const std::string& key) {
    return withoutEnding(key, ".data");
}

void load(RZResourceObject& resource) {
    switch (resource.dataType) {
        case kUnitSpriteSheet:
            SpriteFrameCache::shared().addSpriteFramesWithFile(framesFile(resource.key));
            break;
        case kUnitDataFile:
            // The result is ignored: false may just mean that a look-up has loaded the table
            // before. Even then, the last handle's release removes the table.
            RZDataCache::sharedRZDataCache()->addDatasWithFile(tableAlias(resource.key));
            break;
        case kUnitPlist:
            SpriteFrameCache::shared().addSpriteFramesWithFile(resource.key);
            break;
        case kUnitTexture:
            resource.texture = TextureCache::shared().addImage(resource.key);
            break;
        // The other kinds load nothing here, but the caller still gets a counted handle.
        default:
            break;
    }
}

void unload(const RZResourceObject& resource) {
    switch (resource.dataType) {
        case kUnitSpriteSheet:
            // The texture is removed by the key itself, the frames by the name of their .plist.
            TextureCache::shared().removeTextureForKey(resource.key);
            SpriteFrameCache::shared().removeSpriteFramesFromFile(framesFile(resource.key));
            break;
        case kUnitDataFile:
            RZDataCache::sharedRZDataCache()->removeDatassFromFile(tableAlias(resource.key));
            break;
        case kUnitPlist:
            SpriteFrameCache::shared().removeSpriteFramesFromFile(resource.key);
            break;
        case kUnitTexture:
        case kUnitTextureAsync:  // no screen counts such a picture here yet
            TextureCache::shared().removeTextureForKey(resource.key);
            break;
        default:
            break;
    }
}

}  // namespace

RZResourceManager* RZResourceManager::sharedInstance() {
    // Never destroyed, since some screens release their resources after the end of `main`.
    static auto* instance = new RZResourceManager;
    return instance;
}

// If the resource is loaded already, its handle is returned, and `kind` and `description` of this
// call have no effect.
RZResourceManager::Handle RZResourceManager::loadResourceData(const std::string& key, LoadingDataUnitEnum kind,
                                                              const std::string& description) {
    Handle handle = getResourceObjectByKey(key);
    if (!handle) {
        // The deleter keeps `this`, which is possible because the manager is never destroyed. The
        // object must outlive `freeResourceData`, which reads its key and kind, so it is deleted
        // last.
        const std::shared_ptr<RZResourceObject> resource(new RZResourceObject, [this](RZResourceObject* last) {
            freeResourceData(*last);
            delete last;
        });
        resource->key = key;
        resource->dataType = kind;
        resource->description = description;
        // Stores a plain pointer. A shared one would keep the count above zero, and the resource
        // would never be unloaded.
        resources_[key] = resource.get();
        load(*resource);
        handle = resource;
    }
    // The local `resource` is gone by now, so a first load logs 1. A second load while one handle
    // is held logs 2.
    engine::log("RZResourceManager::loadResourceData: %s  %ld", key.c_str(), handle.use_count());
    return handle;
}

RZResourceManager::Handle RZResourceManager::getResourceObjectByKey(const std::string& key) const {
    const auto found = resources_.find(key);
    // The deleter removes the entry of a dying resource, so an entry's object still has an owner
    // here. The new handle joins the existing count.
    return found == resources_.end() ? nullptr : found->second->shared_from_this();
}

void RZResourceManager::freeResourceData(const RZResourceObject& resource) {
    const auto found = resources_.find(resource.key);
    // After `clearSharedInstance`, the same path may have been loaded again. Then `resources_` contains the new
    // resource, which must stay loaded.
    if (found == resources_.end() || found->second != &resource) return;
    engine::log("RZResourceManager::freeResourceData: %s", resource.key.c_str());
    resources_.erase(found);
    unload(resource);
}

void RZResourceManager::dumpCachedTextureInfo() const {
    engine::log("RZResourceManager::dumpCachedTextureInfo...");
    int number = 0;
    for (const auto& [key, resource] : resources_) {
        // The weak pointer reads the count without adding to it, so the number is that of the
        // handles held elsewhere.
        engine::log("    [%d]: %s: %s %ld ", ++number, key.c_str(), resource->description.c_str(),
                    resource->weak_from_this().use_count());
    }
    TextureCache::shared().dumpCachedTextureInfo();
}
