#include "host/driver/PictureNames.h"

#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/Sprite.h"

namespace host {

namespace {
const engine::SpriteFrame* frameOf(const engine::Node& node) {
    if (const auto* sprite = dynamic_cast<const engine::Sprite*>(&node)) return sprite->getSpriteFrame();
    const auto* panel = dynamic_cast<const engine::NineSliceSprite*>(&node);
    return panel ? panel->getSpriteFrame() : nullptr;
}
}  // namespace

std::string pictureNameOf(const engine::Node& node) {
    const engine::SpriteFrame* frame = frameOf(node);
    if (!frame || !frame->getTexture() || dynamic_cast<const engine::Tintable&>(node).getOpacity() == 0) return {};
    const std::string& file = frame->getTexture()->name();
    return frame->getName().empty() ? file.substr(file.rfind('/') + 1) : frame->getName();
}

}  // namespace host
