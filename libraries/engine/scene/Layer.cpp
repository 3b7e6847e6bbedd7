#include "engine/scene/Layer.h"

#include "engine/drawing/DrawList.h"
#include "engine/scene/Director.h"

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
    if (touchEnabled_ == enabled) return;
    touchEnabled_ = enabled;
    if (!isRunning()) return;
    if (enabled) {
        registerWithTouchDispatcher();
    } else {
        Director::shared().touchDispatcher().removeDelegate(this);
        dropTouch();
    }
}

void Layer::setTouchPriority(int priority) {
    touchPriority_ = priority;
    Director::shared().touchDispatcher().setPriority(this, priority);
}

void Layer::setTouchSwallows(bool swallows) {
    touchSwallows_ = swallows;
    Director::shared().touchDispatcher().setSwallows(this, swallows);
}

void Layer::registerWithTouchDispatcher() {
    Director::shared().touchDispatcher().addDelegate(this, touchPriority_, touchSwallows_);
}

void Layer::onEnter() {
    if (touchEnabled_) registerWithTouchDispatcher();
    Node::onEnter();
}

void Layer::onExit() {
    Director::shared().touchDispatcher().removeDelegate(this);
    Node::onExit();
    dropTouch();
}

bool Layer::onTouchBegan(Touch& touch) {
    return isShownAt(touch.getLocation()) && !Director::shared().touchDispatcher().isCovered(this, touch.getLocation());
}

ColorLayer* ColorLayer::create(Color color, std::uint8_t opacity, Size size) {
    auto layer = Ref<ColorLayer>::adopt(new ColorLayer);
    if (!layer->initWithColor(color, opacity, size)) return nullptr;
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
