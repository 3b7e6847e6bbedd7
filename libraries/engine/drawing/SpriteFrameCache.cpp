#include "engine/drawing/SpriteFrameCache.h"

#include "engine/base/Log.h"
#include "engine/drawing/TextureCache.h"
#include "engine/files/PropertyList.h"
#include "engine/scene/Director.h"

#include <cstdio>

namespace engine {

namespace {
std::string textureKey(const std::string& plist) {
    return plist.substr(0, plist.rfind('.')) + ".pvr.ccz";
}

/// "{{x,y},{w,h}}"
Rect readRect(const Value& value) {
    Rect rect;
    std::sscanf(value.asText().c_str(), " { { %f , %f } , { %f , %f } }", &rect.origin.x, &rect.origin.y,
                &rect.size.width, &rect.size.height);
    return rect;
}

SpriteFrame* readFrame(Texture* texture, const Value& description) {
    const float pointsPerPixel = 1 / Director::shared().getContentScaleFactor();
    const Rect rect = readRect(description["frame"]);
    const Point source = parsePoint(description["sourceSize"].asText());
    const Size original = source == Point{} ? rect.size : Size{source.x, source.y};
    return SpriteFrame::create(texture, {rect.origin * pointsPerPixel, rect.size * pointsPerPixel},
                               description["rotated"].asBool(), parsePoint(description["offset"].asText()) * pointsPerPixel,
                               original * pointsPerPixel);
}
}  // namespace

SpriteFrameCache& SpriteFrameCache::shared() {
    static auto* instance = new SpriteFrameCache;
    return *instance;
}

void SpriteFrameCache::addSpriteFramesWithFile(const std::string& plist) {
    if (files_.contains(plist)) return;
    const auto frames = readPropertyList(plist)["frames"].asDictionary();
    if (!frames) {
        log("No sprite frames in %s", plist.c_str());
        return;
    }
    Texture* texture = TextureCache::shared().addImage(textureKey(plist));
    if (!texture) return;
    files_.insert(plist);
    for (const auto& [name, description] : *frames) {
        if (!frames_.contains(name)) frames_.emplace(name, Entry{readFrame(texture, description), plist});
    }
}

void SpriteFrameCache::removeSpriteFramesFromFile(const std::string& plist) {
    std::erase_if(frames_, [&](const auto& entry) { return entry.second.file == plist; });
    files_.erase(plist);
}

void SpriteFrameCache::removeSpriteFrames() {
    frames_.clear();
    files_.clear();
}

void SpriteFrameCache::addSpriteFrame(SpriteFrame* frame, const std::string& name) {
    frames_.insert_or_assign(name, Entry{frame, {}});
}

SpriteFrame* SpriteFrameCache::spriteFrameByName(const std::string& name) const {
    SpriteFrame* frame = findSpriteFrame(name);
    if (!frame) log("No sprite frame %s", name.c_str());
    return frame;
}

SpriteFrame* SpriteFrameCache::findSpriteFrame(const std::string& name) const {
    const auto found = frames_.find(name);
    return found == frames_.end() ? nullptr : found->second.frame.get();
}

}  // namespace engine
