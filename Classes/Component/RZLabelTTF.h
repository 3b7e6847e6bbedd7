#pragma once

#include "engine/text/Label.h"

#include <string>

/// The game's label: a text that may have a rim around its letters, so that it can be read on any picture. Its box
/// grows by the rim's width.
class RZLabelTTF : public engine::Label {
public:
    static RZLabelTTF* create(const std::string& text, const std::string& font, float fontSize);
    /// With an outline, by default one that fits the size of the font. Widths grow with the screen.
    static RZLabelTTF* createWithDefaultStroke(const std::string& text, const std::string& font, float fontSize,
                                               engine::Color textColor, engine::Color strokeColor);
    /// Letters of titles with a black outline, for pictures and plates. The size is the one on the art's own screen.
    static RZLabelTTF* createCaption(const std::string& text, int size, engine::Color color = engine::kWhite);
    static RZLabelTTF* createWithStrokeSize(const std::string& text, const std::string& font, float fontSize,
                                            engine::Color textColor, engine::Color strokeColor, float width);
    /// With a shadow below it that is so soft. Dark letters have none, since it would smear them.
    static RZLabelTTF* createWithShadow(const std::string& text, const std::string& font, float fontSize,
                                        std::uint8_t opacity, float blur);

    void setStrokeColor(engine::Color color);
    /// White letters get a black outline.
    void setColor(engine::Color color) override;
    void setOpacity(std::uint8_t opacity) override;

    void draw(engine::DrawList& list, const engine::Transform& world) override;

protected:
    void refresh() override;

private:
    struct Rim {
        float width = 0;
        engine::Color color = engine::kBlack;
        std::uint8_t opacity = 255;
        engine::Point shift;
    };

    void setRim(const Rim& rim);
    void drawRim();

    Rim rim_;
    /// Rim and letters in one, so that they fade together; null without a rim.
    engine::Ref<engine::Sprite> picture_;
};

/// Words and numbers that fly by.
using StrokeLabelTTF = RZLabelTTF;
