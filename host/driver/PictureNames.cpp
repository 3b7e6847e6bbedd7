#include "host/driver/PictureNames.h"

#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/Sprite.h"
#include "engine/files/PropertyList.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <utility>
#include <vector>

namespace host {

namespace {
/// A part of a picture, in pixels; y grows downwards.
struct Area {
    float left, top, right, bottom;

    bool isAbout(const Area& other) const {
        const auto isNear = [](float a, float b) { return std::abs(a - b) < 1.5f; };
        return isNear(left, other.left) && isNear(top, other.top) && isNear(right, other.right) &&
               isNear(bottom, other.bottom);
    }
};
using Frames = std::vector<std::pair<std::string, Area>>;

Frames readFrames(const std::string& sheet) {
    Frames frames;
    const engine::Value list = engine::readPropertyList(sheet);
    const auto entries = list["frames"].asDictionary();
    if (!entries) return frames;
    for (const auto& [name, frame] : *entries) {
        float x = 0, y = 0, width = 0, height = 0;
        std::sscanf(frame["frame"].asText().c_str(), " { { %f , %f } , { %f , %f } }", &x, &y, &width, &height);
        if (frame["rotated"].asBool()) std::swap(width, height);
        frames.emplace_back(name, Area{x, y, x + width, y + height});
    }
    return frames;
}

const Frames& framesOf(const std::string& texture) {
    static std::map<std::string, Frames> known;
    const auto [entry, isNew] = known.try_emplace(texture);
    constexpr std::string_view kSheet = ".pvr.ccz";
    if (isNew && texture.ends_with(kSheet)) {
        entry->second = readFrames(texture.substr(0, texture.size() - kSheet.size()) + ".plist");
    }
    return entry->second;
}
}  // namespace

std::string pictureNameOf(engine::Node& node) {
    if (!dynamic_cast<engine::Sprite*>(&node) && !dynamic_cast<engine::NineSliceSprite*>(&node)) return {};
    // Finds the picture by the part of the texture that the node draws. This works for every kind of sprite.
    engine::DrawList drawn;
    node.draw(drawn, {});
    if (drawn.batches().empty() || !drawn.batches().front().texture) return {};
    const engine::Texture& texture = *drawn.batches().front().texture;
    Area area{1, 1, 0, 0};
    for (const engine::Vertex& vertex : drawn.vertices()) {
        area = {std::min(area.left, vertex.texCoord.x), std::min(area.top, vertex.texCoord.y),
                std::max(area.right, vertex.texCoord.x), std::max(area.bottom, vertex.texCoord.y)};
    }
    const auto width = static_cast<float>(texture.pixelWidth()), height = static_cast<float>(texture.pixelHeight());
    const Area pixels{area.left * width, area.top * height, area.right * width, area.bottom * height};
    const Frames& frames = framesOf(texture.name());
    const auto frame = std::ranges::find_if(frames, [&](const auto& each) { return each.second.isAbout(pixels); });
    return frame != frames.end() ? frame->first : texture.name().substr(texture.name().rfind('/') + 1);
}

}  // namespace host
