/*
 * Builds a control button from a style: chooses a background for each state, sets the size, fits
 * the title into it and connects the press action. Backgrounds that the style doesn't name are
 * derived from the normal frame's name and looked up in the shared frame cache, with another
 * state's frame as the fallback.
 */
#include "Component/Buttons.h"

#include "Component/RZLabelTTF.h"
#include "Utils/Fonts.h"
#include "engine/drawing/SpriteFrameCache.h"

#include <initializer_list>

using engine::ControlState;
using engine::NineSliceSprite;
using engine::Size;

namespace {

constexpr engine::Color kDisabledTitle{220, 245, 245};

/// The first existing frame whose name is `frame` with one of the endings; otherwise `fallback`.
std::string frameWithEnding(const std::string& frame, std::initializer_list<const char*> endings,
                            const std::string& fallback) {
    // The endings are tried in the given order, so an earlier one wins if several frames exist.
    for (const char* ending : endings) {
        // The ending goes before the file extension: "btn_bg.png" with "_sel" becomes
        // "btn_bg_sel.png". A name without a dot is kept whole.
        const std::string name = frame.substr(0, frame.rfind('.')) + ending + ".png";
        if (engine::SpriteFrameCache::shared().findSpriteFrame(name)) return name;
    }
    return fallback;
}

engine::Label* createTitle(const ButtonStyle& style) {
    return RZLabelTTF::createWithStrokeSize(style.title, kTitleFont, scaledFontSize(style.fontSize), engine::kWhite,
                                            engine::kBlack, 0.5f);
}

}  // namespace

RZControlButton* createStrokeButton(const ButtonStyle& style, const PressAction& action) {
    const auto background = [](const std::string& frame) { return NineSliceSprite::createWithSpriteFrameName(frame); };
    const auto frameFor = [&](const std::string& named, std::initializer_list<const char*> endings,
                              const std::string& fallback) {
        // A frame named in the style is taken as it is, without a look-up; the fallback serves
        // derived names only.
        return named.empty() ? frameWithEnding(style.frame, endings, fallback) : named;
    };
    // Must be found before `disabled`, which falls back to it.
    const std::string pressed = frameFor(style.pressedFrame, {"_sel"}, style.frame);
    const std::string disabled = frameFor(style.disabledFrame, {"_no", "_en"}, pressed);

    NineSliceSprite* normal = background(style.frame);
    const auto [width, height] = normal->getOriginalSize();
    auto* button = RZControlButton::create(createTitle(style), normal, style.functionId);
    button->setBackgroundForState(background(pressed), ControlState::Highlighted);
    button->setBackgroundForState(background(disabled), ControlState::Disabled);
    button->setTitleColorForState(kDisabledTitle, ControlState::Disabled);
    // A picture 100 wide with a stretch of 3 gives a button 300 wide; the height stays that of the
    // picture.
    const Size size = style.size == Size{} ? Size{width * style.stretch, height} : style.size;
    button->setContentSize(size);
    // Shrinks a long title, so that it doesn't cover the left and right borders of the button.
    constexpr float kEnds = 0.25f;
    // The margin comes from the picture's own height, even if `style.size` sets another: a button
    // 300 wide with a picture 80 high leaves 280 for the title.
    shrinkToFit(button->getTitleLabel(), {size.width - height * kEnds, 0});
    button->setZoomOnTouchDown(false);
    if (style.costs) button->setCosts();
    button->setUIArrowPostion(style.arrow);
    button->initUIArrow();
    action.addTo(button);
    return button;
}
