#pragma once

#include "engine/text/Label.h"

#include <string>

/// The game's label: a text that can have an outline or a shadow, so that it is readable on any picture. Its size grows
/// by the width of the outline.
class RZLabelTTF : public engine::Label {
public:
    static RZLabelTTF* create(const std::string& text, const std::string& font, float fontSize);
    /// With an outline that fits the size of the font.
    static RZLabelTTF* createWithDefaultStroke(const std::string& text, const std::string& font, float fontSize,
                                               engine::Color textColor, engine::Color strokeColor);
    /// Letters of the title font with a black outline. `size` is in the resolution for which the art was drawn.
    static RZLabelTTF* createCaption(const std::string& text, int size, engine::Color color = engine::kWhite);
    static RZLabelTTF* createWithStrokeSize(const std::string& text, const std::string& font, float fontSize,
                                            engine::Color textColor, engine::Color strokeColor, float width);
    /// Adds a soft shadow, slightly lower than the letters. Dark text gets no shadow, since it would look blurred.
    static RZLabelTTF* createWithShadow(const std::string& text, const std::string& font, float fontSize,
                                        std::uint8_t opacity, float blur);
    /// With an outline as in `createWithDefaultStroke`, and a shadow below it. No screen uses it yet.
    static RZLabelTTF* createWithShadowAndStroke(const std::string& text, const std::string& font, float fontSize,
                                                 engine::Color textColor, engine::Color strokeColor,
                                                 std::uint8_t shadowOpacity, float shadowBlur);

    void setStrokeColor(engine::Color color);
    /// Sets the colour of the letters. If they become white, the outline becomes black.
    void setColor(engine::Color color) override;
    void setOpacity(std::uint8_t opacity) override;
    /// The class and the font, for the log. Nothing calls this yet.
    std::string description() const;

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

    void setShadow(std::uint8_t opacity, float blur);
    /// By how much the label is wider and higher than its text.
    float getRimWidth() const { return stroke_.width > 0 ? stroke_.width : shadow_.width; }
    void drawRim();

    Rim stroke_, shadow_;
    /// The letters in one picture with their outline or shadow, so that they fade together; null if they have neither.
    engine::Ref<engine::Sprite> picture_;
};

/// Another name for RZLabelTTF, which only the floating texts use.
using StrokeLabelTTF = RZLabelTTF;
