#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/text/BitmapLabel.h"

#include <string>

enum RZFlyNumberTypeEnum {
    kFlyNumberRise = 0,    ///< beside its icon; rises and fades
    kFlyNumberOnIcon = 1,  ///< on its icon; pops up and drifts away
    kFlyNumberDrift = 2,   ///< small and orange
    kFlyNumberPop = 3,     ///< grows and shrinks where it is
};

/// Tells by how much a value has changed: a short-lived number, alone or with an icon. Its owner places it and starts
/// its animation, after which it takes itself off the stage.
class RZFlyNumber : public engine::Sprite {
public:
    static RZFlyNumber* create(const std::string& text);
    static RZFlyNumber* create(int value, bool withSign) { return create("", value, withSign, kFlyNumberRise, {}); }
    /// The anchor is where on its icon the number begins, as a fraction of the icon's size. Without a name there is
    /// no icon.
    static RZFlyNumber* create(const std::string& iconFrame, int value, bool withSign, RZFlyNumberTypeEnum type,
                               engine::Point anchor);

    void setCurValueStr(const std::string& text);
    /// Of the resource set: "fonts/arialnum.fnt".
    void setFontName(const std::string& file);
    void setTextColor(engine::Color color);
    /// How large the number gets while it is animated; not for the plain rise.
    void setNumberScale(float scale) { numberScale_ = scale; }
    /// When it has popped up.
    engine::Size getLargestSize() const { return number_->getContentSize() * (kPop * numberScale_); }

    /// `unit` is what all its steps are measured by, in seconds.
    void startAnimation(float unit = 0.2f);

    /// Also of the number and the icon.
    void setOpacity(std::uint8_t opacity) override;

private:
    static constexpr float kPop = 1.5f;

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
