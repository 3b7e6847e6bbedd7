/*
 * Builds finished nodes for panels and menus: plain rectangles, strips, corner ornaments and item
 * pictures. To recolour a node, renderToSprite records its drawing in a list and hands that list
 * to a new texture, together with one of the two colour functions at the top. createLabelFrame
 * uses this for its grey variant.
 */
#include "Component/Pictures.h"

#include "Utils/Fonts.h"

#include <algorithm>
#include <cmath>

using engine::Color;
using engine::Size;
using engine::Sprite;

namespace {

// The sum is an int, so a channel of 230 gives 280 and is capped at 255 instead of wrapping round
// to 24.
Color lighter(Color color) {
    const auto raised = [](int channel) { return static_cast<std::uint8_t>(std::min(channel + 50, 255)); };
    return {raised(color.r), raised(color.g), raised(color.b)};
}

// The weights add up to 9 but the divisor is 10, so the result is also a little darker: white
// becomes 2295 / 10 = 229.
Color grey(Color color) {
    const auto light = static_cast<std::uint8_t>((2 * color.r + 4 * color.g + 3 * color.b) / 10);
    return {light, light, light};
}

}  // namespace

Sprite* createColorRect(Size size, Color color, std::uint8_t opacity) {
    Sprite* rectangle = Sprite::create("blank.png", {{}, size});
    rectangle->setColor(color);
    rectangle->setOpacity(opacity);
    return rectangle;
}

Sprite* renderToSprite(engine::Node* node, Shade shade) {
    const Size size = node->getContentSize();
    engine::DrawList content;
    // The inverse cancels the node's own transform, so its content starts at the texture's origin
    // wherever the node stands.
    node->visit(content, node->toParent().inverse());
    // Sizes are rounded up, so that a width of 10.2 gets 11 pixels and loses no edge.
    return Sprite::createWithTexture(
        engine::Texture::create(static_cast<int>(std::ceil(size.width)), static_cast<int>(std::ceil(size.height)),
                                std::move(content), shade == Shade::Lighter ? lighter : grey));
}

engine::NineSliceSprite* addStrip(const Layout& panel, float width, engine::Point at, engine::Point anchor) {
    auto* strip = panel.plate("blank_panel.png", {width, 0}, at, anchor);
    strip->setCapInsets({{0, strip->getOriginalSize().width / 2}, {1, 1}});
    return strip;
}

void addCorners(const Layout& panel, const std::string& frame) {
    const float x = panel.sizeOf(frame).width, y = panel.fromWidth(x);
    panel.picture(frame, {x, 1 - y});
    panel.picture(frame, {1 - x, 1 - y})->setRotation(90);
    panel.picture(frame, {1 - x, y})->setRotation(180);
    panel.picture(frame, {x, y})->setRotation(-90);
}

Sprite* createLabelFrame(const std::string& title, const std::string& frame, bool isGrey) {
    Sprite* sprite = Sprite::createWithSpriteFrameName(frame);
    auto* label = engine::Label::create(title, kBoldFont, scaledFontSize(40));
    label->setPosition(sprite->getContentSize().width / 2, sprite->getContentSize().height / 2);
    sprite->addChild(label);
    return isGrey ? renderToSprite(sprite, Shade::Grey) : sprite;
}
