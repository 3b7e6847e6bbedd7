#include "engine/drawing/SpriteFrameCache.h"

#include "engine/base/Log.h"
#include "engine/drawing/MissingPicture.h"
#include "engine/drawing/TextureCache.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "engine/scene/Director.h"

#include <array>
#include <cstdio>

namespace engine {

namespace {
std::string withoutEnding(const std::string& file) {
    return file.substr(0, file.find('.', file.rfind('/') + 1));
}

/// The texture's file is named like the list, unless the list names another file that exists.
Texture* findTexture(const std::string& plist, const Value& list) {
    const std::string own = plist.substr(0, plist.rfind('.')) + ".pvr.ccz";
    const std::string named = list["metadata"]["textureFileName"].asText();
    const std::string other = plist.substr(0, plist.rfind('/') + 1) + named;
    const bool isOther = !named.empty() && withoutEnding(other) != withoutEnding(own) && Files::shared().exists(other);
    return TextureCache::shared().addImage(isOther ? other : own);
}

/// Reads a text of the form "{{x,y},{w,h}}".
Rect readRect(const Value& value) {
    Rect rect;
    std::sscanf(value.asText().c_str(), " { { %f , %f } , { %f , %f } }", &rect.origin.x, &rect.origin.y,
                &rect.size.width, &rect.size.height);
    return rect;
}

Size readSize(const Value& value) {
    const Point size = parsePoint(value.asText());
    return {size.x, size.y};
}

/// A frame's values in the property list, in pixels.
struct Description {
    Rect place;
    bool isRotated = false;
    Point offset;
    Size original;
};

/// There are four formats of these lists, and a list doesn't always say which one it has. So the keys of a frame
/// decide. The second and the third format have the same keys, but each may leave out different ones.
Description describe(const Value& frame) {
    if (!frame["textureRect"].isNull()) {
        return {{readRect(frame["textureRect"]).origin, readSize(frame["spriteSize"])},
                frame["textureRotated"].asBool(),
                parsePoint(frame["spriteOffset"].asText()),
                readSize(frame["spriteSourceSize"])};
    }
    if (!frame["frame"].isNull()) {
        return {readRect(frame["frame"]), frame["rotated"].asBool(), parsePoint(frame["offset"].asText()),
                readSize(frame["sourceSize"])};
    }
    const auto number = [&](const char* key) { return static_cast<float>(frame[key].asDouble()); };
    return {{number("x"), number("y"), number("width"), number("height")},
            false,
            {number("offsetX"), number("offsetY")},
            {number("originalWidth"), number("originalHeight")}};
}

SpriteFrame* makeFrame(Texture* texture, const Description& frame, const std::string& name) {
    const float pointsPerPixel = 1 / Director::shared().getContentScaleFactor();
    const Size original = frame.original == Size{} ? frame.place.size : frame.original;
    return SpriteFrame::create(texture, {frame.place.origin * pointsPerPixel, frame.place.size * pointsPerPixel},
                               frame.isRotated, frame.offset * pointsPerPixel, original * pointsPerPixel, name);
}
}  // namespace

SpriteFrameCache& SpriteFrameCache::shared() {
    static auto* instance = new SpriteFrameCache;
    return *instance;
}

void SpriteFrameCache::addSpriteFramesWithFile(const std::string& plist) {
    if (files_.contains(plist)) return;
    const Value list = readPropertyList(plist);
    const auto frames = list["frames"].asDictionary();
    if (!frames) {
        log("No sprite frames in %s", plist.c_str());
        return;
    }
    Texture* texture = findTexture(plist, list);
    if (!texture) return;
    files_.insert(plist);
    // A sheet holds equal pictures only once. All of their frames get the name of the first one, so that a picture has
    // the same name wherever it is shown.
    std::map<std::array<float, 4>, std::string> names;
    for (const auto& [name, description] : *frames) {
        const Description described = describe(description);
        if (described.place.size == Size{}) log("No place for the sprite frame %s in %s", name.c_str(), plist.c_str());
        const auto& [corner, size] = described.place;
        const auto known = names.try_emplace({corner.x, corner.y, size.width, size.height}, name).first;
        SpriteFrame* frame = makeFrame(texture, described, known->second);
        frames_.try_emplace(name, frame, plist);
        if (const auto aliases = description["aliases"].asArray()) {
            for (const Value& alias : *aliases) frames_.try_emplace(alias.asText(), frame, plist);
        }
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
    if (SpriteFrame* frame = findSpriteFrame(name)) return frame;
    log("No sprite frame %s", name.c_str());
    return createMissingFrame(name);
}

SpriteFrame* SpriteFrameCache::findSpriteFrame(const std::string& name) const {
    const auto found = frames_.find(name);
    return found == frames_.end() ? nullptr : found->second.frame.get();
}

}  // namespace engine
