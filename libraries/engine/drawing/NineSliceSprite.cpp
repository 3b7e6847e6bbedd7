#include "engine/drawing/NineSliceSprite.h"

#include "engine/drawing/SpriteFrameCache.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {
/// The four lines that divide a picture into three parts along one axis. `drawn` is where each line lies in the node,
/// `fraction` where it lies in the texture's picture.
struct Cuts {
    std::array<float, 4> drawn;
    std::array<float, 4> fraction;
};

/// Finds the cuts for one axis. The picture is `length` long, and the part between `low` and `high` stretches. If
/// transparent borders were trimmed, the texture only holds `visibleLength` of the picture, beginning at `visibleFrom`.
/// `pixel` is the length of one pixel.
Cuts cutsAlong(float length, float low, float high, float drawnLength, float visibleFrom, float visibleLength,
               float pixel) {
    const float borders = low + (length - high);
    // If there is too little room, the middle vanishes and the borders shrink.
    const float borderScale = borders > drawnLength ? drawnLength / borders : 1;
    const float drawnLow = low * borderScale;
    const float drawnHigh = drawnLength - (length - high) * borderScale;
    const auto place = [=](float at) {
        if (at <= low) return at * borderScale;
        if (at >= high) return drawnLength - (length - at) * borderScale;
        return drawnLow + (at - low) / (high - low) * (drawnHigh - drawnLow);
    };
    Cuts cuts;
    const std::array lines{0.0f, low, high, length};
    for (std::size_t i = 0; i < lines.size(); ++i) {
        const float at = std::clamp(lines[i], visibleFrom, visibleFrom + visibleLength);
        cuts.drawn[i] = place(at);
        cuts.fraction[i] = visibleLength > 0 ? (at - visibleFrom) / visibleLength : 0;
    }
    // Stops half a pixel before the picture's edge. Beyond that, stretching would mix in what lies beside the picture
    // in its sheet.
    const float inside = visibleLength > pixel ? 0.5f * pixel / visibleLength : 0.5f;
    if (low <= visibleFrom) cuts.fraction[1] = std::max(cuts.fraction[1], inside);
    if (high >= visibleFrom + visibleLength) cuts.fraction[2] = std::min(cuts.fraction[2], 1 - inside);
    return cuts;
}
}  // namespace

NineSliceSprite* NineSliceSprite::create(const std::string& file, Rect capInsets) {
    return createWithSpriteFrame(SpriteFrame::createWithFile(file), capInsets);
}

NineSliceSprite* NineSliceSprite::createWithSpriteFrame(SpriteFrame* frame, Rect capInsets) {
    auto* sprite = createObject<NineSliceSprite>();
    sprite->initWithSpriteFrame(frame, capInsets);
    return sprite;
}

NineSliceSprite* NineSliceSprite::createWithSpriteFrameName(const std::string& name, Rect capInsets) {
    return createWithSpriteFrame(SpriteFrameCache::shared().spriteFrameByName(name), capInsets);
}

bool NineSliceSprite::initWithSpriteFrame(SpriteFrame* frame, Rect capInsets) {
    if (!Node::init()) return false;
    setAnchorPoint({0.5f, 0.5f});
    frame_ = frame;
    setContentSize(getOriginalSize());
    setCapInsets(capInsets);
    return true;
}

Size NineSliceSprite::getOriginalSize() const {
    return frame_ ? frame_->getOriginalSize() : Size{};
}

void NineSliceSprite::setCapInsets(Rect insets) {
    const Size size = getOriginalSize();
    if (insets == Rect{}) insets = {size.width / 3, size.height / 3, size.width / 3, size.height / 3};
    const float left = std::clamp(insets.minX(), 0.0f, size.width);
    const float bottom = std::clamp(insets.minY(), 0.0f, size.height);
    insets_ = {left, bottom, std::clamp(insets.maxX(), left, size.width) - left,
               std::clamp(insets.maxY(), bottom, size.height) - bottom};
}

void NineSliceSprite::draw(DrawList& list, const Transform& world) {
    if (!frame_ || !frame_->getTexture() || opacity_ == 0) return;
    const Size original = getOriginalSize(), drawn = getContentSize(), visible = frame_->getRect().size;
    const Point corner =
        Point{(original.width - visible.width) / 2, (original.height - visible.height) / 2} + frame_->getOffset();
    const float pixel = frame_->getTexture()->getContentSize().width / frame_->getTexture()->pixelWidth();
    const Cuts columns =
        cutsAlong(original.width, insets_.minX(), insets_.maxX(), drawn.width, corner.x, visible.width, pixel);
    const Cuts rows =
        cutsAlong(original.height, insets_.minY(), insets_.maxY(), drawn.height, corner.y, visible.height, pixel);
    const TextureMap map = TextureMap::of(*frame_->getTexture(), frame_->getRect(), frame_->isRotated());
    const auto vertex = [&](std::size_t column, std::size_t row) {
        return Vertex{world.apply({columns.drawn[column], rows.drawn[row]}), color_, opacity_,
                      map.at({columns.fraction[column], rows.fraction[row]})};
    };
    for (std::size_t row = 0; row < 3; ++row) {
        for (std::size_t column = 0; column < 3; ++column) {
            list.addQuad(
                frame_->getTexture(), {},
                {vertex(column, row), vertex(column + 1, row), vertex(column + 1, row + 1), vertex(column, row + 1)});
        }
    }
}

}  // namespace engine
