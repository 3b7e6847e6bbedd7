/*
 * Builds window-sized nodes that can take touches, and fills one kind of them with a colour.
 * `Layer::init` gives both kinds their anchor and window size, and the coloured kind then puts its
 * own size over it. Switching touches off and leaving the running scene both end in `dropTouch`. A
 * visible fill becomes one quad in world space on each draw.
 */
#include "engine/scene/Layer.h"

#include "engine/drawing/DrawList.h"
#include "engine/scene/Director.h"

#include <utility>

namespace engine {

Layer* Layer::create() {
    return createObject<Layer>();
}

bool Layer::init() {
    setIgnoresAnchorForPosition(true);
    setAnchorPoint(0.5f, 0.5f);
    setContentSize(Director::shared().getWinSize());
    return true;
}

void Layer::setTouchEnabled(bool enabled) {
    // The exchange returns the old value, so only a change from enabled to disabled drops the
    // touch. By then the flag is already false.
    if (std::exchange(touchEnabled_, enabled) && !enabled) dropTouch();
}

void Layer::onExit() {
    Node::onExit();
    dropTouch();
}

ColorLayer* ColorLayer::create(Color color, std::uint8_t opacity, Size size) {
    auto layer = Ref<ColorLayer>::adopt(new ColorLayer);
    if (!layer->initWithColor(color, opacity, size)) return nullptr;
    // The local `Ref` releases its own reference on return. This second one is left for the
    // autorelease.
    layer->retain();
    return autoreleased(layer.get());
}

ColorLayer* ColorLayer::create(Color color, std::uint8_t opacity) {
    return create(color, opacity, Director::shared().getWinSize());
}

bool ColorLayer::init() {
    return initWithColor(kBlack, 0);
}

bool ColorLayer::initWithColor(Color color, std::uint8_t opacity) {
    return initWithColor(color, opacity, Director::shared().getWinSize());
}

bool ColorLayer::initWithColor(Color color, std::uint8_t opacity, Size size) {
    if (!Layer::init()) return false;
    // Must come after `Layer::init`, which sets the size to the window's and would overwrite this
    // one.
    setContentSize(size);
    color_ = color;
    opacity_ = opacity;
    return true;
}

void ColorLayer::draw(DrawList& list, const Transform& world) {
    if (opacity_ == 0) return;
    const auto [width, height] = getContentSize();
    const auto corner = [&](float x, float y) { return Vertex{world.apply({x, y}), color_, opacity_, {}}; };
    list.addQuad(nullptr, {}, {corner(0, 0), corner(width, 0), corner(width, height), corner(0, height)});
}

}  // namespace engine
