/*
 * Builds a number with an optional icon and plays one of four animations on it. The public
 * `create` functions all end in the private one, which sets the type first, because `addIcon` and
 * `addNumber` choose anchors and parents by it. `startAnimation` then runs actions on the whole
 * sprite, and the last of them removes it from its parent.
 */
#include "Component/RZFlyNumber.h"

#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "engine/actions/Actions.h"

#include <cstdlib>

using namespace engine;

RZFlyNumber* RZFlyNumber::create(const std::string& text) {
    return create("", text, kFlyNumberRise, {});
}

RZFlyNumber* RZFlyNumber::create(const std::string& iconFrame, int value, bool withSign, RZFlyNumberTypeEnum type,
                                 Point anchor) {
    // The sign is chosen separately and the digits come from the absolute value, so -5 becomes
    // "-5" with a sign and "5" without. `llabs` works in a wider type, so even the smallest int
    // has an absolute value.
    const char* sign = !withSign ? "" : value > 0 ? "+" : "-";
    return create(iconFrame, sign + std::to_string(std::llabs(value)), type, anchor);
}

RZFlyNumber* RZFlyNumber::create(const std::string& iconFrame, const std::string& text, RZFlyNumberTypeEnum type,
                                 Point anchor) {
    auto* made = createObject<RZFlyNumber>();
    made->type_ = type;
    if (!iconFrame.empty()) made->addIcon(iconFrame);
    made->addNumber(text, anchor);
    return made;
}

void RZFlyNumber::addIcon(const std::string& frame) {
    icon_ = Sprite::createWithSpriteFrameName(frame);
    // With this anchor, the icon's right edge is at its position, so it ends where the number
    // begins. The two other types keep the default anchor.
    if (type_ != kFlyNumberOnIcon && type_ != kFlyNumberPop) icon_->setAnchorPoint(1, 0.5f);
    addChild(icon_.get(), 1);
}

void RZFlyNumber::addNumber(const std::string& text, Point anchor) {
    number_ = BitmapLabel::create(text, getResourcePath("fonts/arialblack.fnt"));
    // Here the number is a child of the icon and its left edge starts at the given point: an
    // anchor of {1, 0.5} on a 40 x 30 icon gives (40, 15).
    if (icon_ && type_ == kFlyNumberOnIcon) {
        const Size size = icon_->getContentSize();
        number_->setAnchorPoint(0, 0.5f);
        number_->setPosition(size.width * anchor.x, size.height * anchor.y);
        icon_->addChild(number_.get(), 1);
    } else {
        addChild(number_.get(), 1);
    }
    arrange();
}

// Puts the icon at the left end of the number: a number 60 wide moves it to x = -30. This depends
// on the number's width, so it has to run again after each change of text or font.
void RZFlyNumber::arrange() {
    if (icon_ && type_ != kFlyNumberOnIcon) icon_->setPositionX(-number_->getContentSize().width / 2);
}

void RZFlyNumber::setCurValueStr(const std::string& text) {
    number_->setString(text);
    arrange();
}

void RZFlyNumber::setFontName(const std::string& file) {
    number_->setFntFile(getResourcePath(file));
    arrange();
}

void RZFlyNumber::setTextColor(Color color) {
    number_->setColor(color);
}

void RZFlyNumber::setOpacity(std::uint8_t opacity) {
    Sprite::setOpacity(opacity);
    if (icon_) icon_->setOpacity(opacity);
    if (number_) number_->setOpacity(opacity);
}

void RZFlyNumber::startAnimation(float unit) {
    const float scale = numberScale_;
    const float length = getContentScale();
    const auto leave = [this] { return CallFunc::create([this] { removeFromParent(); }); };
    // The fade waits and then runs for 1.5 units each, while the movement takes 4. With a slowness
    // of 1 and a unit of 0.2 s, the sprite is removed after 0.6 s, before the movement would end
    // at 0.8 s.
    const auto driftAndFade = [&](Point way, float slowness) {
        FiniteAction* fade = Sequence::create(DelayTime::create(1.5f * unit * slowness),
                                              FadeOut::create(1.5f * unit * slowness), leave());
        return Spawn::create(MoveBy::create(4 * unit, way), fade);
    };
    switch (type_) {
        case kFlyNumberRise:
            runAction(driftAndFade({0, 70 * length}, 1));
            return;
        case kFlyNumberOnIcon:
            number_->setScale(scale);
            runAction(Sequence::create(
                ScaleTo::create(2 * unit, 1.5f * scale), ScaleTo::create(unit, scale),
                Spawn::create(MoveBy::create(2 * unit, {40 * length, 70 * length}), FadeOut::create(2 * unit)),
                leave()));
            return;
        case kFlyNumberDrift:
            setScale(0.7f);
            setTextColor({255, 127, 0});
            runAction(driftAndFade({20, 50 * length}, scale));
            return;
        // The steps add up to 3.1 units, which is 0.62 s with the default unit.
        case kFlyNumberPop:
            runAction(Sequence::create(ScaleTo::create(1.7f * unit, 1.5f * scale), ScaleTo::create(0.4f * unit, scale),
                                       DelayTime::create(0.5f * unit), FadeOut::create(0.5f * unit), leave()));
            return;
    }
}
