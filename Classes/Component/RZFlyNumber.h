#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/text/BitmapLabel.h"

#include <string>

enum RZFlyNumberTypeEnum {
    kFlyNumberRise = 0,    ///< beside its icon: rises and fades
    kFlyNumberOnIcon = 1,  ///< on its icon: pops up and drifts away
    kFlyNumberDrift = 2,   ///< small and orange
    kFlyNumberPop = 3,     ///< grows and shrinks in place
};

/// A number that shows how much a value has changed, with or without an icon. The owner places it and calls
/// `startAnimation`; afterwards it removes itself.
class RZFlyNumber : public engine::Sprite {
public:
    static RZFlyNumber* create(const std::string& text);
    static RZFlyNumber* create(int value, bool withSign) { return create("", value, withSign, kFlyNumberRise, {}); }
    /// `anchor`: the number's position on its icon, as a fraction of the icon's size; only for kFlyNumberOnIcon. If
    /// `iconFrame` is empty, there is no icon.
    static RZFlyNumber* create(const std::string& iconFrame, int value, bool withSign, RZFlyNumberTypeEnum type,
                               engine::Point anchor);

    void setCurValueStr(const std::string& text);
    /// A path in the resource directory, such as "fonts/arialnum.fnt".
    void setFontName(const std::string& file);
    void setTextColor(engine::Color color);
    /// The number's scale during the animation. kFlyNumberRise ignores it. For kFlyNumberDrift, it makes the number
    /// fade more slowly instead.
    void setNumberScale(float scale) { numberScale_ = scale; }

    /// All steps of the animation are multiples of `unit`, in seconds.
    void startAnimation(float unit = 0.2f);

    /// Also sets the opacity of the number and the icon.
    void setOpacity(std::uint8_t opacity) override;

private:
    static RZFlyNumber* create(const std::string& iconFrame, const std::string& text, RZFlyNumberTypeEnum type,
                               engine::Point anchor);
    void addIcon(const std::string& frame);
    void addNumber(const std::string& text, engine::Point anchor);
    void arrange();

    RZFlyNumberTypeEnum type_ = kFlyNumberRise;
    float numberScale_ = 1;
    engine::Ref<engine::Sprite> icon_;
    engine::Ref<engine::BitmapLabel> number_;
};
