#pragma once

#include "engine/drawing/Sprite.h"

#include <string>

namespace engine {

enum class HorizontalAlignment { Left, Center, Right };
enum class VerticalAlignment { Top, Center, Bottom };

/// Text in a TrueType font, named by its file or by a plain name ("Arial"). Its size is right as soon as the
/// text is set, because neighbours are placed by it. Without a box the text stands on one line per line break;
/// a box of a given width wraps it, and one of a given height also cuts it.
class Label : public Sprite {
public:
    static Label* create(const std::string& text, const std::string& font, float fontSize);
    static Label* create(const std::string& text, const std::string& font, float fontSize, Size box,
                         HorizontalAlignment horizontal = HorizontalAlignment::Center,
                         VerticalAlignment vertical = VerticalAlignment::Top);
    bool initWithText(const std::string& text, const std::string& font, float fontSize, Size box = {},
                      HorizontalAlignment horizontal = HorizontalAlignment::Center,
                      VerticalAlignment vertical = VerticalAlignment::Top);

    virtual void setString(const std::string& text);
    const std::string& getString() const { return text_; }
    void setFont(const std::string& font);
    void setFontSize(float fontSize);
    float getFontSize() const { return fontSize_; }
    const std::string& getFont() const { return font_; }
    void setDimensions(Size box);
    Size getDimensions() const { return box_; }
    void setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical);

    /// The size a text takes on its own, in points, without a label.
    static Size measure(const std::string& text, const std::string& font, float fontSize);

private:
    void refresh();

    std::string text_;
    std::string font_;
    float fontSize_ = 0;
    Size box_;
    HorizontalAlignment horizontal_ = HorizontalAlignment::Center;
    VerticalAlignment vertical_ = VerticalAlignment::Top;
};

}  // namespace engine
