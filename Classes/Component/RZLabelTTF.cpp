/*
 * Gives a text an outline or a shadow by drawing its letters many times around a circle into one
 * texture. `refresh` lets the base class lay out the text, and `drawRim` then builds `picture_`,
 * which replaces the base class's own drawing as long as it exists. Colours are part of that
 * texture, so changing one draws it again; the opacity is applied to the finished picture.
 */
#include "Component/RZLabelTTF.h"

#include "Utils/Fonts.h"
#include "Utils/Scales.h"
#include "Utils/Text.h"

#include <cmath>
#include <numbers>

using engine::Color;
using engine::Point;
using engine::Size;
using engine::Sprite;

namespace {
// The copies are 15 degrees apart on the circle.
constexpr int kRimCopies = 24;

// Adds up the three channels: {60, 60, 60} gives 180 and is dark, {70, 70, 70} gives 210 and is
// not.
bool isDark(Color color) {
    constexpr int kBrightest = 200;
    return color.r + color.g + color.b < kBrightest;
}
}  // namespace

RZLabelTTF* RZLabelTTF::create(const std::string& text, const std::string& font, float fontSize) {
    auto* label = engine::createObject<RZLabelTTF>();
    label->initWithText(text, font, fontSize);
    return label;
}

RZLabelTTF* RZLabelTTF::createWithDefaultStroke(const std::string& text, const std::string& font, float fontSize,
                                                Color textColor, Color strokeColor) {
    // Divided by the resource scale: `fontSize` is already scaled to the screen, and `createWithStrokeSize` would scale
    // the outline a second time.
    return createWithStrokeSize(text, font, fontSize, textColor, strokeColor, fontSize / 20 / getResourceScale());
}

RZLabelTTF* RZLabelTTF::createCaption(const std::string& text, int size, Color color) {
    return createWithDefaultStroke(text, kTitleFont, scaledFontSize(size), color, engine::kBlack);
}

// `width` is multiplied by the resource scale here, but `fontSize` is not. For a font size of 40
// and a scale of 2, `createWithDefaultStroke` passes a width of 1, and the outline becomes 2 wide.
RZLabelTTF* RZLabelTTF::createWithStrokeSize(const std::string& text, const std::string& font, float fontSize,
                                             Color textColor, Color strokeColor, float width) {
    RZLabelTTF* label = create(text, font, fontSize);
    // The colour has to be set before the outline, because `setColor` makes the outline black for
    // white letters and would replace `strokeColor`.
    label->setColor(textColor);
    label->stroke_ = {.width = width * getResourceScale(), .color = strokeColor};
    label->refresh();
    return label;
}

RZLabelTTF* RZLabelTTF::createWithShadow(const std::string& text, const std::string& font, float fontSize,
                                         std::uint8_t opacity, float blur) {
    RZLabelTTF* label = create(text, font, fontSize);
    label->setShadow(opacity, blur);
    return label;
}

RZLabelTTF* RZLabelTTF::createWithShadowAndStroke(const std::string& text, const std::string& font, float fontSize,
                                                  Color textColor, Color strokeColor, std::uint8_t shadowOpacity,
                                                  float shadowBlur) {
    RZLabelTTF* label = createWithDefaultStroke(text, font, fontSize, textColor, strokeColor);
    label->setShadow(shadowOpacity, shadowBlur);
    return label;
}

void RZLabelTTF::setShadow(std::uint8_t opacity, float blur) {
    // The shadow consists of many copies of the letters, whose opacities add up. So each copy gets only a tenth.
    const float width = blur * getResourceScale();
    // An opacity of 255 gives 25 for each copy. The shift moves the whole circle down by its own
    // radius.
    shadow_ = {.width = width, .opacity = static_cast<std::uint8_t>(opacity / 10), .shift = {0, -width}};
    refresh();
}

void RZLabelTTF::setStrokeColor(Color color) {
    if (color == stroke_.color) return;
    stroke_.color = color;
    drawRim();
}

// White letters also reset an outline colour chosen earlier, so a different outline for white text
// must be set after this call. If neither colour changes, the texture is kept.
void RZLabelTTF::setColor(Color color) {
    const Color stroke = color == engine::kWhite ? engine::kBlack : stroke_.color;
    if (color == getColor() && stroke == stroke_.color) return;
    Label::setColor(color);
    stroke_.color = stroke;
    drawRim();
}

// The letters in the picture are opaque, so fading the picture as a whole does not let the outline
// show through them.
void RZLabelTTF::setOpacity(std::uint8_t opacity) {
    Label::setOpacity(opacity);
    if (picture_) picture_->setOpacity(opacity);
}

std::string RZLabelTTF::description() const {
    return formatString("<RZLabelTTF | FontName = %s, FontSize = %.1f>", getFont().c_str(), getFontSize());
}

void RZLabelTTF::draw(engine::DrawList& list, const engine::Transform& world) {
    if (!picture_) Label::draw(list, world);
}

void RZLabelTTF::refresh() {
    Label::refresh();
    drawRim();
    const Size text = getSpriteFrame()->getOriginalSize();
    // The size grows by the rim width once in each direction, which leaves half of it on each side
    // of the text.
    setContentSize({text.width + getRimWidth(), text.height + getRimWidth()});
}

void RZLabelTTF::drawRim() {
    if (picture_) removeChild(picture_.get());
    picture_ = nullptr;
    const Rim shadow = isDark(getColor()) ? Rim{} : shadow_;
    // The shadow's lowest copies are its radius plus its shift below the letters: a width of 3
    // with a shift of -3 reaches 6. The margin must cover this, or the texture would cut them off.
    const float reach = std::max(stroke_.width, shadow.width - shadow.shift.y);
    // In this case `picture_` stays null, and `draw` shows the plain letters.
    if (reach <= 0 || !getTexture()) return;

    Sprite* letters = Sprite::createWithSpriteFrame(getSpriteFrame());
    letters->setAnchorPoint(0, 0);
    const Size text = letters->getContentSize();
    // The margin is a whole number of pixels, since the letters would be blurred otherwise.
    const float margin = std::ceil(reach);
    engine::DrawList content;
    const auto add = [&](Point offset) {
        letters->setPosition(offset + Point{margin, margin});
        letters->visit(content, {});
    };
    // The order sets the layers: the shadow at the bottom, the outline over it, and the letters
    // last. A rim without width adds no copies.
    for (const Rim& rim : {shadow, stroke_}) {
        letters->setColor(rim.color);
        letters->setOpacity(rim.opacity);
        for (int i = 0; i < kRimCopies && rim.width > 0; ++i) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kRimCopies;
            add(rim.shift + Point{std::sin(angle), std::cos(angle)} * rim.width);
        }
    }
    letters->setColor(getColor());
    letters->setOpacity(255);
    add({});

    picture_ = Sprite::createWithTexture(engine::Texture::create(static_cast<int>(std::ceil(text.width + 2 * margin)),
                                                                 static_cast<int>(std::ceil(text.height + 2 * margin)),
                                                                 std::move(content)));
    picture_->setAnchorPoint(0, 0);
    // Inside the picture, the letters start at the margin. With an outline of 2.4, the margin is 3
    // and the picture stands at -1.8, so the letters start at 1.2, half the rim width.
    picture_->setPosition(getRimWidth() / 2 - margin, getRimWidth() / 2 - margin);
    picture_->setOpacity(getOpacity());
    addChild(picture_.get());
}
